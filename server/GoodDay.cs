namespace Kivo.Server;

/// <summary>What a family had at the end of a day of play.</summary>
/// <param name="Copy">The file that keeps it.</param>
/// <param name="Day">Null for the file that somebody has put in the place of the data.</param>
public sealed record GoodDay(string Copy, DateOnly? Day, IReadOnlyList<ChildThen> Children);
