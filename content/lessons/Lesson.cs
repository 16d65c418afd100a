using ContentPack.Reading;

namespace ContentPack.Lessons;

/// <param name="Id">Never changes: a child's progress is stored under it.</param>
public sealed record Lesson(string Id, string Title, IReadOnlyList<Entry> Games, Chest? Chest = null) : Placed;

public sealed record Chest(int Tickets, IReadOnlyList<Word>? Words = null);
