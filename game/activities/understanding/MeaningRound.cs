namespace App.Activities.Understanding;

/// <summary>One round, whether its question is read or heard.</summary>
/// <param name="Reminder">Said to a child that does not answer; empty for none.</param>
internal sealed record MeaningRound(
    LpActivityV2.Word Prompt, LpActivityV2.Word Right, IReadOnlyList<LpActivityV2.Word> Wrong, string Reminder, int SecondsBeforeReminder);
