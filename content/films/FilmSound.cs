namespace ContentPack.Films;

/// <summary>A recording that begins at some second of a film.</summary>
internal sealed record FilmSound(string File, double At, float Volume);
