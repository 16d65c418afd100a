using System.Collections.Immutable;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp;
using Microsoft.CodeAnalysis.CSharp.Syntax;
using Microsoft.CodeAnalysis.Diagnostics;

namespace Guard;

/// <summary>
/// Lets the build fail where a part of a scene looks for its services by itself. Whoever puts a scene together hands them in,
/// so that each part can be made alone: in a test, in a sample, in another scene.
/// </summary>
[DiagnosticAnalyzer(LanguageNames.CSharp)]
public sealed class ServiceGuard : DiagnosticAnalyzer
{
    /// <summary>They stand above all scenes, and know everybody.</summary>
    private static readonly string[] Free = ["start/", "tools/"];

    /// <summary>Its parts are made by the hundred as the child walks, and share what they need under a name of their own.</summary>
    private const string Path = "learningpath/";

    /// <summary>The frame of all games, which hands on what they need.</summary>
    private const string Frame = "App.Activities.Activity";

    private static readonly DiagnosticDescriptor Rule = new(
        "SERVICES", "Services are handed in", "{0} looks for a service by itself. Let it be a required property, which the scene fills.",
        "Architecture", DiagnosticSeverity.Error, isEnabledByDefault: true);

    public override ImmutableArray<DiagnosticDescriptor> SupportedDiagnostics => [Rule];

    public override void Initialize(AnalysisContext context)
    {
        context.ConfigureGeneratedCodeAnalysis(GeneratedCodeAnalysisFlags.None);
        context.EnableConcurrentExecution();
        context.RegisterCompilationStartAction(static start =>
        {
            if (start.Options.AnalyzerConfigOptionsProvider.GlobalOptions.TryGetValue("build_property.ProjectDir", out var house))
            {
                start.RegisterSyntaxNodeAction(node => Check(node, house), SyntaxKind.SimpleMemberAccessExpression);
            }
        });
    }

    private static void Check(SyntaxNodeAnalysisContext context, string house)
    {
        // Who makes a service may also say that it is there.
        var access = (MemberAccessExpressionSyntax)context.Node;
        var name = access.Name.Identifier.ValueText;
        if (name is not ("Need" or "Context" or "GetContext")
            || access.Parent is MemberAccessExpressionSyntax { Name.Identifier.ValueText: "Bind" or "ReleaseBinding" or "Clear" }
            || context.SemanticModel.GetSymbolInfo(access.Expression, context.CancellationToken).Symbol is not INamedTypeSymbol { Name: "GlobalContext" }
            || context.ContainingSymbol?.ContainingType is not { IsStatic: false } reader
            || reader.ToString() == Frame
            || reader.AllInterfaces.Any(static role => role.Name == "IScenes"))
        {
            return;
        }

        var path = access.SyntaxTree.FilePath.Substring(house.Length).Replace('\\', '/');
        if (!Free.Any(path.StartsWith) && !(name == "GetContext" && path.StartsWith(Path, StringComparison.Ordinal)))
        {
            context.ReportDiagnostic(Diagnostic.Create(Rule, access.GetLocation(), reader.Name));
        }
    }
}
