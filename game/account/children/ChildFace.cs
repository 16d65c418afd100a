using System.Globalization;
using App.UI.Kit;
using Zerin.Engine;

namespace App.Account.Children;

/// <summary>The picture by which a child that can't read finds itself. The service has given it to the child for good.</summary>
/// <param name="Picture">Address of the face.</param>
/// <param name="Ground">The colour behind it.</param>
public sealed record ChildFace(string Picture, Colour Ground)
{
    private static readonly string[] Faces =
        ["child-light", "child-medium", "child-medium-dark", "child-medium-light", "child-dark", "child"];

    public static ChildFace Of(PsProfile.ProfileObj child)
    {
        // A service that gives no faces must not make all children look the same.
        var number = int.TryParse(child.ProfileDetails?.Avatar, NumberStyles.None, CultureInfo.InvariantCulture, out var given)
            ? given
            : child.ProfileUuid.Sum(static letter => letter);
        return new($"emoji_{Faces[number % Faces.Length]}", Palette.Tints[((number % Faces.Length) + 1) % Palette.Tints.Count]);
    }
}
