using Newtonsoft.Json;

namespace App.Hamster.Scripts.Core;

/// <summary>The file of all pieces.</summary>
public sealed record GridPieceData([property: JsonProperty("pieces")] IReadOnlyList<GridPiece> Pieces);
