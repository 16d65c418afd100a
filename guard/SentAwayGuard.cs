using System.Collections.Immutable;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp;
using Microsoft.CodeAnalysis.CSharp.Syntax;
using Microsoft.CodeAnalysis.Diagnostics;

namespace Guard;

/// <summary>
/// Lets the build fail where a flow opens a page after a wait that doesn't end with its scene. When the child has been sent
/// elsewhere meanwhile, or the game has begun again, that page would open over the one that was asked for.
/// </summary>
[DiagnosticAnalyzer(LanguageNames.CSharp)]
public sealed class SentAwayGuard : DiagnosticAnalyzer
{
    private static readonly DiagnosticDescriptor Rule = new(
        "SENTAWAY", "Who was sent away opens no page", "After {0} this flow opens a page, though its scene may be gone. Let the wait end with it: WaitAsync(ct).",
        "Architecture", DiagnosticSeverity.Error, isEnabledByDefault: true);

    public override ImmutableArray<DiagnosticDescriptor> SupportedDiagnostics => [Rule];

    public override void Initialize(AnalysisContext context)
    {
        context.ConfigureGeneratedCodeAnalysis(GeneratedCodeAnalysisFlags.None);
        context.EnableConcurrentExecution();
        context.RegisterSyntaxNodeAction(Check, SyntaxKind.AwaitExpression);
    }

    private static void Check(SyntaxNodeAnalysisContext context)
    {
        var wait = (AwaitExpressionSyntax)context.Node;
        if (wait.Expression is InvocationExpressionSyntax call
            && context.SemanticModel.GetSymbolInfo(call, context.CancellationToken).Symbol is IMethodSymbol called
            && !called.Parameters.Any(static parameter => parameter.Type.Name == nameof(System.Threading.CancellationToken))
            && wait.Ancestors().FirstOrDefault(static node => node is AnonymousFunctionExpressionSyntax or LocalFunctionStatementSyntax or BaseMethodDeclarationSyntax) is { } flow
            && flow.DescendantNodes().OfType<InvocationExpressionSyntax>().Any(next => next.SpanStart >= wait.SpanStart && IsDeparture(next, context)))
        {
            context.ReportDiagnostic(Diagnostic.Create(Rule, wait.GetLocation(), call));
        }
    }

    private static bool IsDeparture(InvocationExpressionSyntax call, SyntaxNodeAnalysisContext context) =>
        call.Expression is MemberAccessExpressionSyntax { Name.Identifier.ValueText: var name } && (name.StartsWith("Push") || name.StartsWith("Pop"))
        && context.SemanticModel.GetSymbolInfo(call, context.CancellationToken).Symbol?.ContainingType.Name == "Navigator";
}
