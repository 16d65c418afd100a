using System.Numerics;
using ContentPack.Building;
using ContentPack.Drawings;
using ContentPack.Speech;
using Zerin.Engine;

namespace ContentPack.Films;

/// <summary>
/// A short film, played by the game's own figures and written down like a scene of the game. What is heard begins at the
/// moment at which the script says so.
/// </summary>
public abstract class Film(Sources sources)
{
    public const int Width = 1280;
    public const int Height = 720;
    private const float VirtualHeight = 1080;

    /// <summary>Where the film lies in the pack.</summary>
    public abstract string File { get; }

    internal List<FilmSound> Sounds { get; } = [];

    internal bool IsOver { get; private set; }

    protected Sources Sources { get; } = sources;

    /// <summary>The stage before the first picture.</summary>
    public abstract IEnumerable<Node> Build();

    internal async Task Play()
    {
        await Perform();
        IsOver = true;
    }

    /// <summary>Everything that happens, step by step. The film ends with it.</summary>
    protected abstract Task Perform();

    protected static Task Wait(double seconds) => Loop.Delay((int)(seconds * 1000), CancellationToken.None);

    protected void Hear(string name, float volume = 1)
    {
        var folder = name.StartsWith("sound_", StringComparison.Ordinal) ? "sounds" : "music";
        var file = Sources.PathOf($"{folder}/{name}.ogg");
        Sounds.Add(System.IO.File.Exists(file)
            ? new FilmSound(file, Time.Now, volume)
            : throw new SourceException(File, $"'{name}'", "there is no such recording"));
    }

    /// <returns>How many seconds it takes.</returns>
    protected double Say(string text, string speaker = Recordings.Narrator)
    {
        var file = Sources.Recordings.Find(speaker, text) ??
                   throw new SourceException(File, $"\"{text}\"", $"nobody has recorded it as {speaker} yet; content/tools/record-voices does");
        Sounds.Add(new FilmSound(Sources.PathOf(file), Time.Now, Volume: 1));
        using var clip = AudioClip.Decode(file, System.IO.File.ReadAllBytes(file));
        return clip?.Length ?? 0;
    }

    protected Skeleton Figure(string name)
    {
        var figure = new FigureDrawing(Sources, name);
        return new Skeleton { Data = SkeletonData.Build(name, figure.Atlas, new Dictionary<string, Texture>(), figure.Skeleton) };
    }

    /// <summary>Lies on the ground under a figure of natural size.</summary>
    protected static SpriteRenderer Shadow(int order) => new()
    {
        Sprite = Sprite.Draw(180, 36, static pen => pen.Fill(Outline.Ellipse(new(0, 0, 180, 36)), Colour.Hex("#2B2F5E").WithAlpha(0.24f))),
        Order = order,
    };

    /// <summary>A scene, or one of its groups, as a picture whose upper left corner lies in that of the screen.</summary>
    protected SpriteRenderer Picture(string scene, string? group = null, int order = 0)
    {
        var drawing = new SceneDrawing(Sources, scene);
        const float Scale = Height / VirtualHeight;
        var png = Raster.Draw(group is null ? drawing.Whole : drawing.Only(group), drawing.Width, drawing.Height, Scale);
        var texture = Texture.Decode(png)!; // It was just encoded.
        return new SpriteRenderer { Sprite = Sprite.Create(texture, pivot: new Vector2(0, 1), pixelsPerUnit: 100 * Scale), Order = order };
    }

    protected Sprite Drawing(string scene) => Sprite.FromSvg(new SceneDrawing(Sources, scene).Whole)!; // A scene is a drawing.

    /// <summary>A picture on a white card.</summary>
    protected Sprite Card(string emoji, string colour)
    {
        var shapes = Sources.Emoji.ShapesOf(emoji, File, "card");
        return Sprite.FromSvg($"""
            <svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 380 400" width="380" height="400">
              <rect x="10" y="22" width="360" height="360" rx="56" fill="#232A55" fill-opacity=".16"/>
              <rect x="10" y="10" width="360" height="360" rx="56" fill="#fff"/><rect x="32" y="32" width="316" height="316" rx="36" fill="{colour}"/>
              <g transform="translate(78 78) scale(7)">{shapes}</g>
            </svg>
            """)!; // The text above is a drawing.
    }
}
