using Newtonsoft.Json;

namespace App.Hamster.Scripts.Core;

/// <summary>One cell of a piece, seen from the piece's origin.</summary>
public sealed record HamsterTile(
    [property: JsonProperty("x")] int X,
    [property: JsonProperty("y")] int Y,
    [property: JsonProperty("connections")] Connections Connections,
    [property: JsonProperty("walkable")] bool Walkable);
