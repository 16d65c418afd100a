namespace App.Core.Bootloader;

/// <summary>What a family had at some time, from which its children can go on.</summary>
/// <param name="Day">Null for now, and for a file that somebody has put in the place of the data.</param>
/// <param name="Children">Each child with what it had won.</param>
/// <param name="GoOn">Puts this in the place of everything newer. False when it can't be done.</param>
public sealed record DataDay(DateOnly? Day, IReadOnlyList<(string Name, int Stars, int Tickets)> Children, Func<bool> GoOn);
