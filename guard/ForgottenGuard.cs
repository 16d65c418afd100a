using System.Collections.Immutable;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.Diagnostics;
using Microsoft.CodeAnalysis.Operations;

namespace Guard;

/// <summary>
/// Lets the build fail at <c>_ = Flow()</c>, which the compiler itself proposes: whatever goes wrong in that flow would be lost
/// without a word.
/// </summary>
[DiagnosticAnalyzer(LanguageNames.CSharp)]
public sealed class ForgottenGuard : DiagnosticAnalyzer
{
    private static readonly DiagnosticDescriptor Rule = new(
        "FORGOTTEN", "Nobody forgets a flow's errors", "Nobody would hear of an error in {0}. Start it with Loop.Forget, which logs it.",
        "Architecture", DiagnosticSeverity.Error, isEnabledByDefault: true);

    public override ImmutableArray<DiagnosticDescriptor> SupportedDiagnostics => [Rule];

    public override void Initialize(AnalysisContext context)
    {
        context.ConfigureGeneratedCodeAnalysis(GeneratedCodeAnalysisFlags.None);
        context.EnableConcurrentExecution();
        context.RegisterOperationAction(Check, OperationKind.SimpleAssignment);
    }

    private static void Check(OperationAnalysisContext context)
    {
        var assignment = (ISimpleAssignmentOperation)context.Operation;
        if (assignment is { Target: IDiscardOperation, Value: { Type.Name: "Task" or "ValueTask" } flow })
        {
            context.ReportDiagnostic(Diagnostic.Create(Rule, assignment.Syntax.GetLocation(), flow.Syntax));
        }
    }
}
