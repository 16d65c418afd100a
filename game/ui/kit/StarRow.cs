using Zerin.Engine;

namespace App.UI.Kit;

/// <summary>Stars that were won, and the places of those that can still be.</summary>
public sealed class StarRow : UiNode
{
    private readonly StarDrawing[] _stars;

    public StarRow(string name, int places = 3, float starSize = 56) : base(name)
    {
        _stars = [.. Enumerable.Range(0, places).Select(static _ => new StarDrawing { IsOn = false })];
        Add(new Row { Spacing = -starSize * 0.08f, FitsWidth = true });
        Size = new(0, starSize);
        foreach (var star in _stars)
        {
            Children.Add(new UiNode("Star", star) { Size = new(starSize) });
        }
    }

    public int Won
    {
        get => _stars.Count(static star => star.IsOn);
        set
        {
            for (var i = 0; i < _stars.Length; i++)
            {
                _stars[i].IsOn = i < value;
            }
        }
    }
}
