using System.Collections.Immutable;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.Diagnostics;
using Microsoft.CodeAnalysis.Operations;

namespace Guard;

/// <summary>
/// Lets the build fail at <c>_ = Flow()</c>, which the compiler itself proposes, and at <c>var task = Flow()</c> when nobody looks
/// at the task again: whatever goes wrong in that flow would be lost without a word.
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
        context.RegisterOperationAction(CheckAssignment, OperationKind.SimpleAssignment);
        context.RegisterOperationAction(CheckVariable, OperationKind.VariableDeclarator);
    }

    private static void CheckAssignment(OperationAnalysisContext context)
    {
        var assignment = (ISimpleAssignmentOperation)context.Operation;
        if (assignment.Target is IDiscardOperation && IsFlow(assignment.Value.Type))
        {
            Report(context, assignment.Value);
        }
    }

    private static void CheckVariable(OperationAnalysisContext context)
    {
        var variable = (IVariableDeclaratorOperation)context.Operation;
        if (IsFlow(variable.Symbol.Type) && variable.GetVariableInitializer() is { } first && !IsRead(variable))
        {
            Report(context, first.Value);
        }
    }

    private static bool IsFlow(ITypeSymbol? type) => type is { Name: "Task" or "ValueTask" };

    private static bool IsRead(IVariableDeclaratorOperation variable)
    {
        IOperation method = variable;
        while (method.Parent is { } parent)
        {
            method = parent;
        }

        return method.Descendants().OfType<ILocalReferenceOperation>().Any(reference =>
            SymbolEqualityComparer.Default.Equals(reference.Local, variable.Symbol) &&
            !(reference.Parent is ISimpleAssignmentOperation { Target: var target } && target == reference));
    }

    private static void Report(OperationAnalysisContext context, IOperation flow) =>
        context.ReportDiagnostic(Diagnostic.Create(Rule, context.Operation.Syntax.GetLocation(), flow.Syntax));
}
