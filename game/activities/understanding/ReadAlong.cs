using System.Numerics;
using App.UI.Audio;
using App.UI.Kit;
using Zerin.Engine;

namespace App.Activities.Understanding;

/// <summary>Words to read. Pip hops from one to the next while they are read aloud, so that a child sees which one is heard.</summary>
internal sealed class ReadAlong : UiNode
{
    private const float LeastLineSpacing = 1.8f;
    private const float WordGap = 0.34f;
    private const float HopSeconds = 0.16f;
    private const float HopHeight = 46;

    // How far letters reach above and below the middle of a word, as shares of their size.
    private const float ReachUp = 0.43f;
    private const float ReachDown = 0.61f;

    private static readonly Vector2 PipSize = new(120, 135);
    private static readonly float[] Sizes = [150, 126, 106, 90, 76];

    private readonly List<Text> _words = [];
    private readonly CharacterFigure _pip = new() { Who = Speakers.Pip, Animation = "idle" };
    private readonly UiNode _hopper;
    private readonly UiNode _place;
    private float _fontSize;

    public ReadAlong(Vector2 size) : base("ReadAlong")
    {
        Size = size;
        _hopper = new UiNode("Pip", _pip) { Size = PipSize, Pivot = new(0.5f, 0) };
        _place = new UiNode("Place") { Children = { _hopper } };
        Children.Add(_place);
    }

    public void Show(string text)
    {
        foreach (var old in _words)
        {
            old.Destroy();
        }

        _words.Clear();
        _words.AddRange(text.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(static word => new Text("Word", 1) { Words = word, IsForReading = true }));
        _words.ForEach(Children.Add);
        foreach (var size in Sizes)
        {
            if (Lay(size))
            {
                break;
            }
        }

        Tween.Kill(_place);
        _place.At = PlaceOn(_words[0]);
        _place.SiblingIndex = ChildCount - 1;
    }

    /// <summary>Ends with the recording. One that doesn't tell its moments is read all the same.</summary>
    public async Task Read(AudioClip clip, CancellationToken ct)
    {
        var said = Narrator.Say(clip, ct);
        var spoken = _words.Where(static word => word.Words.Any(char.IsLetterOrDigit)).ToArray();
        var now = 0f;
        foreach (var (word, moment) in spoken.Zip(clip.Words))
        {
            await Loop.Seconds(MathF.Max(0, moment.Second - HopSeconds - now), ct);
            now = MathF.Max(now, moment.Second - HopSeconds);
            if (said.IsCompleted)
            {
                break; // Somebody else speaks now.
            }

            HopOn(word);
        }

        await said;
        _words.ForEach(static word => word.Label.ColourTo(Palette.Ink, HopSeconds));
    }

    private void HopOn(Text word)
    {
        _words.ForEach(other => other.Label.ColourTo(other == word ? Palette.Brand : Palette.Ink, HopSeconds));
        if (PlaceOn(word) is var place && MathF.Abs(place.Y - _place.At.Y) < 1)
        {
            HopTo(place);
        }
        else
        {
            AppearAt(place);
        }

        word.Punch(new(0.1f), 0.3f, vibrato: 4);
    }

    private void HopTo(Vector2 place)
    {
        _place.SlideTo(place, HopSeconds).Eased(Ease.Linear);
        _hopper.MoveLocalYTo(HopHeight, HopSeconds / 2).Eased(Ease.QuadOut).OnComplete(() => _hopper.MoveLocalYTo(0, HopSeconds / 2).Eased(Ease.QuadIn));
    }

    /// <summary>The way to another line leads over letters that somebody reads.</summary>
    private void AppearAt(Vector2 place)
    {
        Tween.Kill(_place);
        Tween.Kill(_hopper);
        (_place.At, _hopper.At) = (place, Vector2.Zero);
        _hopper.PopIn();
    }

    private Vector2 PlaceOn(Text word) => word.At + new Vector2(0, _fontSize * ReachUp);

    /// <returns>Whether all lines fit at that size.</returns>
    private bool Lay(float fontSize)
    {
        _fontSize = fontSize;
        var lines = new List<List<Text>> { new() };
        var (gap, width) = (fontSize * WordGap, 0f);
        foreach (var word in _words)
        {
            word.Label.FontSize = fontSize;
            word.Size = word.Label.Measure() + new Vector2(4, 0);
        }

        foreach (var (i, word) in _words.Index())
        {
            // A sentence that doesn't fit beside the one before it begins on a line of its own.
            var needed = i > 0 && EndsSentence(_words[i - 1]) ? WidthOf(SentenceFrom(i)) : word.Size.X;
            if (width > 0 && width + needed > Size.X)
            {
                lines.Add([]);
                width = 0;
            }

            lines[^1].Add(word);
            width += word.Size.X + gap;
        }

        // Between two lines there is just the room in which Pip stands, however small: who reads needs to see every letter.
        var letters = fontSize * (ReachUp + ReachDown);
        var pitch = MathF.Min(Size.Y / lines.Count, letters + PipSize.Y);
        _place.Scale = new((pitch - letters) / PipSize.Y);
        foreach (var (row, line) in lines.Index())
        {
            var x = -WidthOf(line) / 2;
            foreach (var word in line)
            {
                word.At = new(x + (word.Size.X / 2), (((lines.Count / 2f) - row - 1) * pitch) + (fontSize * ReachDown));
                x += word.Size.X + gap;
            }
        }

        return lines.Count * fontSize * LeastLineSpacing <= Size.Y && lines.All(line => WidthOf(line) <= Size.X);

        float WidthOf(List<Text> line) => line.Sum(static word => word.Size.X) + (gap * (line.Count - 1));
    }

    private static bool EndsSentence(Text word) => word.Words[^1] is '.' or '!' or '?';

    private List<Text> SentenceFrom(int first) =>
        _words.FindIndex(first, EndsSentence) is >= 0 and var last ? _words[first..(last + 1)] : _words[first..];
}
