namespace ContentPack.Lessons;

/// <summary>A part of the way, as course.yaml puts it in order.</summary>
/// <param name="Id">Never changes: a child's progress is stored under it.</param>
public sealed record Level(string Id, string Title, IReadOnlyList<World> Worlds);
