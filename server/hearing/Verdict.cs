namespace Kivo.Hearing;

/// <param name="Grade">Decides what the child is told.</param>
/// <param name="Mark">How much worse the answer fits than whatever fits best, for each sound. 0 is as well as can be.</param>
/// <param name="Answer">The one of those asked for that fits best.</param>
public sealed record Verdict(Grade Grade, double Mark, string Answer);
