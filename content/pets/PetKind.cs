namespace ContentPack.Pets;

/// <summary>A kind of pet.</summary>
/// <param name="Cost">Tickets for its adoption.</param>
/// <param name="Ears">Of kinds.svg; the rig's own if left out, as with the tail.</param>
/// <param name="Hanging">Its ears hang, and swing the other way.</param>
public sealed record PetKind(
    string Label, int Cost, IReadOnlyList<Coat> Colors, string? Ears = null, string? Tail = null, string? Mane = null, bool Hanging = false);

/// <summary>The five colors in which one pet differs from another of its kind.</summary>
public sealed record Coat(string Name, string Light, string Dark, string Shade, string Muzzle, string InnerEar);
