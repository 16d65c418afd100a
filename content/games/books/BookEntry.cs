namespace ContentPack.Games.Books;

/// <summary>The pictures of a book, as books/WORLD.yaml has them: a cover, and a place with its things for each two pages.</summary>
/// <param name="Cover">Its things stand on a single page.</param>
public sealed record BookEntry(IReadOnlyDictionary<string, IReadOnlyList<Prop>> Cover, IReadOnlyList<IReadOnlyDictionary<string, IReadOnlyList<Prop>>> Pages);
