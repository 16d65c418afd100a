using App.UI.Kit;
using Zerin.Engine;

namespace App.Activities.Songs;

/// <summary>While only the band plays, notes hop one after another on the beats in the place of the words.</summary>
internal sealed class BandNotes : UiNode
{
    private const int Count = 4;
    private const float Distance = 150;
    private const float HopHeight = 56;

    private readonly UiNode[] _notes;

    public BandNotes() : base("Notes")
    {
        _notes = [.. Enumerable.Range(0, Count).Select(static number => new UiNode("Note", new Image { Sprite = Draw(number), TakesPointer = false })
        {
            Size = new(96, 128),
            At = new((number - ((Count - 1) / 2f)) * Distance, 0),
        })];
        foreach (var note in _notes)
        {
            Children.Add(note);
        }
    }

    public void MoveTo(IReadOnlyList<float> beats, float seconds)
    {
        var beat = Moments.LastAt(beats, seconds, static beat => beat);
        for (var number = 0; number < Count; number++)
        {
            var hops = beat >= 0 && beat + 1 < beats.Count && beat % Count == number;
            var share = hops ? (seconds - beats[beat]) / (beats[beat + 1] - beats[beat]) : 0;
            _notes[number].At = _notes[number].At with { Y = (4 * share * (1 - share) * HopHeight) - (HopHeight / 2) };
        }
    }

    private static Sprite Draw(int number) => Sprite.Draw(96, 128, pen =>
    {
        var colour = Palette.Confetti[number];
        using (pen.Moved(new(34, 104), degrees: -20))
        {
            pen.Fill(Outline.Ellipse(new(-25, -18, 50, 36)), colour);
        }

        pen.Stroke(Outline.Path("M54 98L54 14Q62 36 82 46"), colour, 11);
    });
}
