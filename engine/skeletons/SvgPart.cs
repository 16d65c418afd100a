using System.Numerics;

namespace Zerin.Engine;

/// <summary>Shapes of one bone that are drawn one after another, as a drawing of their own.</summary>
/// <param name="Name">That of the bone; further ones of the same bone get a number.</param>
/// <param name="Bone">What it moves with.</param>
/// <param name="Svg">The drawing, cut to its shapes.</param>
/// <param name="Middle">Its place in the whole drawing, y down.</param>
/// <param name="IsHidden">Only some animations show it.</param>
internal sealed record SvgPart(string Name, string Bone, string Svg, Vector2 Middle, bool IsHidden);
