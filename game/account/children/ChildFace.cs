using System.Globalization;
using Zerin.Engine;

namespace App.Account.Children;

/// <summary>The picture by which a child that can't read finds itself. The service has given it to the child for good.</summary>
/// <param name="Picture">Address of the animal.</param>
/// <param name="Ground">The colour behind it.</param>
public sealed record ChildFace(string Picture, Colour Ground)
{
    // Nobody takes an animal for a boy, a girl or a country. None of these is a pet or a friend of the game, and each differs
    // from the others in shape and colour. The children's numbers are kept: a new one belongs to the end.
    private static readonly ChildFace[] Faces =
    [
        new("emoji_frog", Colour.Hex("#A0E4BC")),
        new("emoji_lady-beetle", Colour.Hex("#FFC0BA")),
        new("emoji_dolphin", Colour.Hex("#A1D2F7")),
        new("emoji_honeybee", Colour.Hex("#FFEDA0")),
        new("emoji_hedgehog", Colour.Hex("#C4BAF5")),
        new("emoji_tiger-face", Colour.Hex("#FFD1A1")),
        new("emoji_owl", Colour.Hex("#F6E0C4")),
        new("emoji_flamingo", Colour.Hex("#B9EDEA")),
        new("emoji_panda", Colour.Hex("#E3F29B")),
        new("emoji_octopus", Colour.Hex("#DDE3F0")),
        new("emoji_unicorn", Colour.Hex("#F9BDE0")),
        new("emoji_snail", Colour.Hex("#8FD9D0")),
    ];

    public static ChildFace Of(PsProfile.ProfileObj child)
    {
        // A service that gives no faces must not make all children look the same.
        var number = int.TryParse(child.ProfileDetails?.Avatar, NumberStyles.None, CultureInfo.InvariantCulture, out var given)
            ? given
            : child.ProfileUuid.Sum(static letter => letter);
        return Faces[number % Faces.Length];
    }
}
