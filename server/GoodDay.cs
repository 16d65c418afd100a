namespace Kivo.Server;

/// <summary>What a family had at the end of a day of play.</summary>
/// <param name="Copy">The file that keeps it.</param>
public sealed record GoodDay(string Copy, DateOnly Day, IReadOnlyList<ChildThen> Children);
