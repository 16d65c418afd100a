namespace Zerin.Engine;

/// <summary>
/// Shows a film on an <see cref="Image"/> at whatever moment it is told, without sounds of its own: for music that is
/// played elsewhere. Its figures can be found, so that a child can touch them.
/// </summary>
#pragma warning disable CA1001 // A component gives back what it owns in OnDestroy.
public sealed class FilmStage : Component
#pragma warning restore CA1001
{
    private FilmSource? _source;

    public required Image Screen { get; init; }

    public bool HasFilm => Film is not null;

    private Film? Film => _source?.Film;

    /// <returns>Why it can't be shown; null when it is there.</returns>
    public async Task<string?> Open(string place)
    {
        _source?.Dispose();
        _source = new(place);
        var problem = await _source.Open();
        Screen.Film = Film;
        Picture.Rearranged(); // Everything new in it is made into pixels at once.
        return problem;
    }

    public void MoveTo(double seconds) => Film?.MoveTo(seconds);

    /// <summary>Where a figure is to be seen now, counted from the middle of the screen; null while it isn't there.</summary>
    public Rect? Find(string figure) => Film?.Find(figure, Rect.Around(default, Screen.Box.Size));

    /// <summary>Raises a figure above where the film has it.</summary>
    public void Lift(string figure, float height)
    {
        if (Film?.Actors.FirstOrDefault(actor => actor.Name == figure) is { } actor)
        {
            actor.Lift = height;
        }
    }

    protected internal override void OnDestroy()
    {
        Screen.Film = null;
        _source?.Dispose();
    }
}
