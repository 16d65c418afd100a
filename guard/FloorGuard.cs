using System.Collections.Concurrent;
using System.Collections.Immutable;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp;
using Microsoft.CodeAnalysis.CSharp.Syntax;
using Microsoft.CodeAnalysis.Diagnostics;

namespace Guard;

/// <summary>
/// Lets the build fail where code in <c>game/</c> calls a room that stands higher, or a neighbour on the floor of the
/// games. The folder of a file says where it stands; its namespace doesn't matter.
/// </summary>
[DiagnosticAnalyzer(LanguageNames.CSharp)]
public sealed class FloorGuard : DiagnosticAnalyzer
{
    /// <summary>Every other room is a game, and a new folder with it.</summary>
    private const int Games = 6;

    private const int Ground = 1;

    private static readonly Dictionary<string, int> Floors = new()
    {
        ["start"] = 8,
        ["tools"] = 7,
        ["activities/frame"] = 5,
        ["account"] = 4,
        ["ui"] = 3,
        ["core"] = Ground,
        ["services"] = Ground,
        ["analytics"] = Ground,
    };

    private static readonly DiagnosticDescriptor Rule = new(
        "FLOOR", "Code calls only what stands below it", "game/{0} calls game/{1}, which {2}. See the floors in docs/architecture.md.",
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
                var places = new ConcurrentDictionary<SyntaxTree, Place>();
                start.RegisterSyntaxNodeAction(
                    node => Check(node, file => places.GetOrAdd(file, _ => Place.Of(file.FilePath.Substring(house.Length)))),
                    SyntaxKind.IdentifierName,
                    SyntaxKind.GenericName);
            }
        });
    }

    private static void Check(SyntaxNodeAnalysisContext context, Func<SyntaxTree, Place> placeOf)
    {
        // Small letters begin what belongs to one file, and a comment may speak of anything.
        var name = (SimpleNameSyntax)context.Node;
        if (!char.IsUpper(name.Identifier.ValueText.FirstOrDefault())
            || context.SemanticModel.GetSymbolInfo(name, context.CancellationToken).Symbol is not { Kind: not SymbolKind.Namespace } symbol
            || symbol.Locations.FirstOrDefault()?.SourceTree is not { } called
            || called == name.SyntaxTree
            || name.IsPartOfStructuredTrivia())
        {
            return;
        }

        var (from, to) = (placeOf(name.SyntaxTree), placeOf(called));
        if (to.Floor > from.Floor || (to.Floor == from.Floor && to.Floor != Ground && to.Room != from.Room))
        {
            var reason = to.Floor > from.Floor ? "stands higher" : "is another game";
            context.ReportDiagnostic(Diagnostic.Create(Rule, name.GetLocation(), from.Path, to.Path, reason));
        }
    }

    private sealed class Place(string path, string room)
    {
        public string Path => path;
        public string Room => room;
        public int Floor { get; } = Floors.TryGetValue(room, out var floor) ? floor : Games;

        public static Place Of(string path)
        {
            // Each activity is a room of its own.
            var folders = path.Replace('\\', '/').Split('/');
            return new(string.Join("/", folders), folders[0] == "activities" ? $"activities/{folders[1]}" : folders[0]);
        }
    }
}
