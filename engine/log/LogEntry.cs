namespace Zerin.Engine;

public sealed record LogEntry(LogKind Kind, string Text, string Stack, string? Tag)
{
    /// <summary>As a failed test shows it: what happened, and where. All steps of the runtime would fill the screen.</summary>
    public override string ToString()
    {
        var steps = Stack.Split('\n').TakeWhile(static step => !step.Contains($" {typeof(Game)}.{nameof(Game.Step)}(", StringComparison.Ordinal));
        return string.Join(Environment.NewLine, [$"{Kind}: {Text}", .. steps.Where(IsOurs).Select(static step => step.TrimEnd())]);
    }

    // Packages were built under "/_/", and the runtime names no files.
    private static bool IsOurs(string step) => step.Contains(":line ", StringComparison.Ordinal) && !step.Contains(" in /_/", StringComparison.Ordinal);
}
