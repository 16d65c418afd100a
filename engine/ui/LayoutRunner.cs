namespace Zerin.Engine;

/// <summary>Lays out what changed, once a step.</summary>
internal sealed class LayoutRunner
{
    // Each round settles one more level of layouts that follow their content; deeper nests go on in the next step.
    private const int MostRounds = 10;

    private readonly List<IFitted> _fitted = [];
    private long _settledPicture = -1;

    /// <summary>All that are switched on, oldest first.</summary>
    public List<Canvas> Canvases { get; } = [];

    public void Add(IFitted fitted) => _fitted.Add(fitted);

    public void Remove(IFitted fitted) => _fitted.Remove(fitted);

    public void Step()
    {
        // Whatever moves, appears or changes its size also changes the picture.
        if (_settledPicture == Picture.Version)
        {
            return;
        }

        for (var i = 0; i < Canvases.Count; i++)
        {
            Guard.Run(static canvas => canvas.FillScreen(), Canvases[i], "the placing of a canvas");
        }

        for (var round = 0; round < MostRounds; round++)
        {
            var before = Picture.Version;
            for (var i = 0; i < _fitted.Count; i++)
            {
                Guard.Run(static fitted => fitted.Fit(), _fitted[i], "a layout");
            }

            if (before == Picture.Version)
            {
                break;
            }
        }

        _settledPicture = Picture.Version;
    }
}
