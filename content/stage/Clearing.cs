namespace ContentPack.Stage;

/// <param name="Left">In pixels from the middle of the stage.</param>
/// <param name="Right">The same.</param>
internal readonly record struct Stretch(float Left, float Right)
{
    public float Width => Right - Left;

    public float Middle => (Left + Right) / 2;
}

/// <summary>What is free on a stage behind those who stand there.</summary>
internal sealed class Clearing(params IEnumerable<Stretch> taken)
{
    // Narrow windows show no more, and farther out plants stand before the land.
    private const float Edge = 700;

    private readonly Stretch[] _taken = [.. taken.OrderBy(static stretch => stretch.Left)];

    public bool HasRoom(float x, float width) => !Array.Exists(_taken, stretch => stretch.Left < x + (width / 2) && x - (width / 2) < stretch.Right);

    /// <summary>The last one of those that are equally wide.</summary>
    public Stretch FindWidest()
    {
        var (widest, from) = (default(Stretch), -Edge);
        foreach (var stretch in _taken.Append(new(Edge, Edge)))
        {
            var free = new Stretch(from, Math.Clamp(stretch.Left, from, Math.Max(from, Edge)));
            widest = free.Width >= widest.Width ? free : widest;
            from = Math.Max(from, stretch.Right);
        }

        return widest;
    }
}
