namespace Zerin.Engine;

/// <summary>The place of a film, and the film once it is read. It belongs to the player that plays it.</summary>
internal sealed class FilmSource(string place) : IDisposable
{
    private readonly CancellationTokenSource _end = new();
    private Task<string?>? _opening;

    public Film? Film { get; private set; }

    public static bool IsFilm(string place) => place.Split('?')[0].EndsWith(Film.Ending, StringComparison.OrdinalIgnoreCase);

    /// <summary>Gives the reason when it can't be played.</summary>
    public Task<string?> Open() => _opening ??= Read();

    public void Dispose()
    {
        _end.Cancel();
        _end.Dispose();
        Film?.Dispose();
    }

    private async Task<string?> Read()
    {
        try
        {
            var film = await new FilmReader(place).Read(_end.Token);
            if (_end.IsCancellationRequested)
            {
                film.Dispose();
                return "it is not wanted any more";
            }

            Film = film;
            return null;
        }
        catch (OperationCanceledException)
        {
            return "it is not wanted any more";
        }
        catch (AssetException e)
        {
            return e.Message;
        }
    }
}
