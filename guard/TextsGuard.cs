using System.Collections.Immutable;
using System.Text.RegularExpressions;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.Diagnostics;
using Microsoft.CodeAnalysis.Text;

namespace Guard;

/// <summary>
/// Lets the build fail where the tables of the game's texts differ in more than their translations: a text that was changed
/// has to be changed in each of them.
/// </summary>
[DiagnosticAnalyzer(LanguageNames.CSharp)]
public sealed class TextsGuard : DiagnosticAnalyzer
{
    private static readonly DiagnosticDescriptor Rule = new(
        "TEXTS", "All languages translate the same texts", "Here {0} has '{1}': what is translated stands in the same lines of all tables",
        "Architecture", DiagnosticSeverity.Error, isEnabledByDefault: true, customTags: WellKnownDiagnosticTags.CompilationEnd);

    // Key, English and translation; a cell with commas stands in quotes.
    private static readonly Regex Original = new("""^[^,]*,("[^"]*"|[^,]*),""");

    public override ImmutableArray<DiagnosticDescriptor> SupportedDiagnostics => [Rule];

    public override void Initialize(AnalysisContext context)
    {
        context.ConfigureGeneratedCodeAnalysis(GeneratedCodeAnalysisFlags.None);
        context.EnableConcurrentExecution();
        context.RegisterCompilationAction(static compilation =>
        {
            var tables = compilation.Options.AdditionalFiles.Where(static file => Path.GetFileName(file.Path).StartsWith("text_localization_", StringComparison.Ordinal)).ToArray();
            foreach (var table in tables.Skip(1))
            {
                Compare(compilation, tables[0], table);
            }
        });
    }

    private static void Compare(CompilationAnalysisContext compilation, AdditionalText first, AdditionalText other)
    {
        var (originals, texts) = (OriginalsOf(first), OriginalsOf(other));
        for (var line = 0; line < Math.Max(originals.Length, texts.Length); line++)
        {
            var original = originals.ElementAtOrDefault(line);
            if (original != texts.ElementAtOrDefault(line))
            {
                var place = new LinePosition(line, 0);
                compilation.ReportDiagnostic(Diagnostic.Create(Rule, Location.Create(other.Path, default, new(place, place)), Path.GetFileName(first.Path), original));
                return;
            }
        }
    }

    private static string[] OriginalsOf(AdditionalText table) => [.. table.GetText()!.Lines.Select(static line => Original.Match(line.ToString()).Value)]; // The compiler has read it.
}
