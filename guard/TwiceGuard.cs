using System.Collections.Immutable;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp;
using Microsoft.CodeAnalysis.CSharp.Syntax;
using Microsoft.CodeAnalysis.Diagnostics;

namespace Guard;

/// <summary>
/// Lets the build fail where a list names the same thing twice: <c>["BOOK"] = ..., ["BOOK"] = ...</c>. The last one would count
/// without a word. When two branches are joined, a line that one of them has changed comes back like this.
/// </summary>
[DiagnosticAnalyzer(LanguageNames.CSharp)]
public sealed class TwiceGuard : DiagnosticAnalyzer
{
    private static readonly DiagnosticDescriptor Rule = new(
        "TWICE", "A list names each thing once", "{0} stands in this list twice; only the last one would count",
        "Architecture", DiagnosticSeverity.Error, isEnabledByDefault: true);

    public override ImmutableArray<DiagnosticDescriptor> SupportedDiagnostics => [Rule];

    public override void Initialize(AnalysisContext context)
    {
        context.ConfigureGeneratedCodeAnalysis(GeneratedCodeAnalysisFlags.None);
        context.EnableConcurrentExecution();
        context.RegisterSyntaxNodeAction(Check, SyntaxKind.ObjectInitializerExpression);
    }

    private static void Check(SyntaxNodeAnalysisContext context)
    {
        var names = new HashSet<object>();
        foreach (var entry in ((InitializerExpressionSyntax)context.Node).Expressions)
        {
            if (entry is AssignmentExpressionSyntax { Left: ImplicitElementAccessSyntax { ArgumentList.Arguments: { Count: 1 } place } }
                && context.SemanticModel.GetConstantValue(place[0].Expression, context.CancellationToken).Value is { } name
                && !names.Add(name))
            {
                context.ReportDiagnostic(Diagnostic.Create(Rule, place[0].GetLocation(), place[0]));
            }
        }
    }
}
