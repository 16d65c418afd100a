using Newtonsoft.Json;

namespace App.Hamster.Scripts.Core;

/// <summary>A kind of piece. Its id is its place in the catalogue.</summary>
public sealed record GridPiece(
    [property: JsonProperty("id")] int Id,
    [property: JsonProperty("name")] string Name,
    [property: JsonProperty("tiles")] IReadOnlyList<HamsterTile> Tiles,
    [property: JsonProperty("colors")] IReadOnlyList<string> Colors)
{
    public const int EntranceCage = 7;
    public const int ExitCage = 8;

    public bool IsCage => Id is EntranceCage or ExitCage;
}
