using App.UI.Kit;
using Localization.Scripts;
using Zerin.Engine;

namespace App.Account;

/// <summary>The picture by which a child that can't read finds itself. It stays the same for as long as the child plays.</summary>
/// <param name="Picture">Address of the face.</param>
/// <param name="Ground">The colour behind it.</param>
public sealed record ChildFace(string Picture, Colour Ground)
{
    private static readonly string[] Faces =
        ["child-light", "child-medium", "child-medium-dark", "child-medium-light", "child-dark", "child"];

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

    // Most children in Vietnam find themselves in the first one. Not the text's own hash: that one changes with every start.
    private static int WishOf(string childUuid) =>
        LocalizationSystem.SpokenLanguage == "vi-vn" ? 0 : childUuid.Sum(static letter => letter) % Faces.Length;

    private static ChildFace Make(int number) => new($"emoji_{Faces[number]}", Palette.Tints[(number + 1) % Palette.Tints.Count]);
}
