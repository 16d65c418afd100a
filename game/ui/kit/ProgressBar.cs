using Zerin.Engine;

namespace App.UI.Kit;

public sealed class ProgressBar : UiNode
{
    // Without a size of its own it would be 100 wide where the share is 0.
    private readonly UiNode _done = new("Done", new Plate { Radius = Plate.Pill, Fill = Palette.Go, HasShine = true }) { Pivot = new(0, 0.5f), Size = default };

    public ProgressBar(string name, float width = 600) : base(name, new Plate { Radius = Plate.Pill, Fill = Palette.Line })
    {
        Size = new(width, 40);
        Children.Add(_done);
        Share = 0;
    }

    /// <summary>0 to 1.</summary>
    public float Share
    {
        set
        {
            // Even the smallest part is a whole dot.
            var least = Size.Y / Size.X;
            _done.Anchors = new(default, new(value <= 0 ? 0 : MathF.Max(least, MathF.Min(1, value)), 1));
        }
    }
}
