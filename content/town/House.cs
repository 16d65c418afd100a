namespace ContentPack.Town;

/// <summary>A house of ticket town, as houses.yaml describes it.</summary>
/// <param name="Label">As the game asks for it.</param>
/// <param name="Prices">Tickets for each kind of game that is played there.</param>
public sealed record House(string Label, string Title, IReadOnlyDictionary<string, int> Prices, IReadOnlyList<Shelf> Shelves);
