namespace Kivo.Rules;

/// <summary>A picture, sound, film or text that a content asks for.</summary>
/// <param name="Entry">Where it stands, as in "game.rounds[0].prompt.audio".</param>
/// <param name="Address">Of a catalog, or a place in the pack when it begins with "/".</param>
public sealed record NamedAsset(string Entry, string Address, AssetSort Sort);
