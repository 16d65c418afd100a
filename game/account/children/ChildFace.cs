using App.UI.Kit;
using Zerin.Engine;

namespace App.Account;

/// <summary>The picture by which a child that can't read finds itself. It stays the same for as long as the child plays.</summary>
/// <param name="Picture">Address of the face.</param>
/// <param name="Ground">The colour behind it.</param>
public sealed record ChildFace(string Picture, Colour Ground)
{
    private static readonly string[] Faces =
        ["child-medium-light", "child-medium-dark", "child-light", "child-dark", "child-medium", "child"];

    /// <summary>No two of the first six children of a family look the same.</summary>
    public static ChildFace Of(string? childUuid, IEnumerable<PsProfile.ProfileObj> family)
    {
        var taken = new HashSet<int>();
        foreach (var child in family)
        {
            var face = WishOf(child.ProfileUuid);
            while (taken.Count < Faces.Length && !taken.Add(face))
            {
                face = (face + 1) % Faces.Length;
            }

            if (child.ProfileUuid == childUuid)
            {
                return Make(face);
            }
        }

        return Make(WishOf(childUuid ?? ""));
    }

    // Not the text's own hash: that one changes with every start.
    private static int WishOf(string childUuid) => childUuid.Sum(static letter => letter) % Faces.Length;

    private static ChildFace Make(int number) => new($"emoji_{Faces[number]}", Palette.Tints[(number + 1) % Palette.Tints.Count]);
}
