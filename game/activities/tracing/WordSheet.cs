using System.Numerics;
using App.ZuvudAzazova.Scripts.Core;
using App.ZuvudAzazova.Scripts.Engine;
using Zerin.Engine;

namespace App.Activities.Tracing;

/// <summary>The word of a round. It is looked at whole, or one letter of it from nearby.</summary>
internal sealed class WordSheet : Component
{
    private const float LettersGap = 0.35f;
    private const float MostScale = 3.4f;
    private const float TurnSeconds = 0.9f;
    private const float Margin = 0.4f;

    private static readonly Colour Faint = Colour.White.WithAlpha(0.35f);

    // What of the screen is free, in units. The friend stands on the first stroke, with its head below the signs of the rounds.
    private static readonly Rect Room = new(-6.6f, -4.9f, 13.2f, 8);

    private static readonly Rect RoomAboveFriend = Room with { Y = Room.Y + KnobAnimationController.Height, Height = Room.Height - KnobAnimationController.Height };

    // A picture is to the right of the word, also on narrow screens.
    private static readonly Rect RoomBesidePicture = RoomAboveFriend with { Width = 9.7f };

    private readonly List<LetterController> _letters = [];

    public IReadOnlyList<LetterController> Letters => _letters;

    /// <summary>The word on the screen, with a little room around it.</summary>
    public Rect Place
    {
        get
        {
            var word = (WholeWord * Node.Scale.X).Grown(Margin);
            var (low, high) = (Node.Position + new Vector3(word.Left, word.Bottom, 0), Node.Position + new Vector3(word.Right, word.Top, 0));
            return Rect.Between(Camera.Main.WorldToScreen(low), Camera.Main.WorldToScreen(high));
        }
    }

    /// <summary>Below the last letter, which nobody hides there.</summary>
    public Vector3 Foot => Node.Position + (new Vector3(ExtentOf(_letters[^1]).Centre.X, WholeWord.Bottom, 0) * Node.Scale.X);

    private Rect WholeWord => _letters.Select(ExtentOf).Aggregate(static (all, one) => all.Joined(one));

    /// <summary>Takes another word.</summary>
    public void Write(IEnumerable<LetterAsset> letters, Colour colour)
    {
        foreach (var old in _letters)
        {
            old.Node.Destroy();
        }

        _letters.Clear();
        var right = 0f;
        foreach (var letter in letters)
        {
            var controller = new LetterController(letter);
            Node.Children.Add(new Node(letter.Name, controller) { LocalPosition = new(right - letter.Extent.Left, 0, 0) });
            controller.ChangeOutlineColor(colour);
            _letters.Add(controller);
            right += letter.Extent.Width + LettersGap;
        }
    }

    public Task ShowWord(bool atOnce, CancellationToken ct) => ShowWord(Room, atOnce, ct);

    /// <summary>The friend has room below it, and a picture beside it.</summary>
    public Task ShowWritten(bool hasPicture, CancellationToken ct) => ShowWord(hasPicture ? RoomBesidePicture : RoomAboveFriend, atOnce: false, ct);

    public async Task ShowLetter(int index, bool atOnce, CancellationToken ct)
    {
        foreach (var (i, letter) in _letters.Index())
        {
            letter.SetLight(i == index ? Colour.White : Faint);
        }

        await Look(ExtentOf(_letters[index]), Room, atOnce, ct);
    }

    private Task ShowWord(Rect room, bool atOnce, CancellationToken ct)
    {
        _letters.ForEach(static letter => letter.SetLight(Colour.White));
        return Look(WholeWord, room, atOnce, ct);
    }

    private static Rect ExtentOf(LetterController letter)
    {
        var (extent, place) = (letter.Letter.Extent, letter.Node.LocalPosition);
        return extent with { X = extent.X + place.X, Y = extent.Y + place.Y };
    }

    private async Task Look(Rect part, Rect room, bool atOnce, CancellationToken ct)
    {
        var scale = MathF.Min(MostScale, MathF.Min(room.Width / part.Width, room.Height / part.Height));
        var middle = new Vector3(room.Centre - (part.Centre * scale), 0);
        if (atOnce)
        {
            (Node.Scale, Node.Position) = (new(scale), middle);
            return;
        }

        Node.ScaleTo(scale, TurnSeconds).Eased(Ease.CubicInOut);
        await Node.MoveTo(middle, TurnSeconds).Eased(Ease.CubicInOut).Ended.WaitAsync(ct);
    }
}
