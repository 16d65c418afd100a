using System.Numerics;
using App.UI.Audio;
using App.UI.Kit;
using Zerin.Engine;

namespace App.Activities.Understanding.Quiz;

/// <summary>The quizmaster: in films while he speaks, and alive between them.</summary>
internal sealed class QuizHost : UiNode
{
    private const float FilmScale = 1.3f;

    // Just where the films show him, and as large: between two of them nobody sees him jump.
    private const float FeetInFilm = 150 * FilmScale;
    private const float ScaleInFilm = 1.6f * FilmScale;

    private static readonly Vector2 ShadowSize = new Vector2(170, 34) * ScaleInFilm;
    private static readonly Vector2 FilmSize = new Vector2(740, 1080) * FilmScale;

    private readonly FilmScreen _films = new(FilmSize, fadeSeconds: 0);
    private readonly CharacterFigure _figure = new() { Who = Speakers.Quizmaster, Animation = "idle" };
    private readonly CanvasGroup _figureLook = new();

    public QuizHost() : base("Host", new CanvasGroup { TakesPointer = false })
    {
        Size = FilmSize;
        Children.Add(new UiNode("Place", _figureLook)
        {
            Anchors = Anchors.Bottom,
            Pivot = new(0.5f, 0),
            Size = default,
            Children =
            {
                new UiNode("Shadow", new Image { Sprite = DrawShadow() })
                {
                    At = new(0, FeetInFilm),
                    Size = ShadowSize,
                },
                new Node("Figure", _figure) { LocalPosition = new(0, FeetInFilm, 0), Scale = new(ScaleInFilm) },
            },
        });
        Children.Add(_films);
        _films.Started += () => _figureLook.Alpha = 0;
    }

    /// <summary>Ends when he has said it, or when nobody wants to hear it any more.</summary>
    /// <param name="sound">Through which he is heard.</param>
    public async Task Play(VideoClip? film, AudioSource sound, CancellationToken ct)
    {
        try
        {
            await _films.Play(film, sound, ct);
        }
        finally
        {
            _figureLook.Alpha = 1;
            _films.Clear();
        }
    }

    /// <param name="gesture">What he does until he speaks again.</param>
    public void Wait(string gesture) => _figure.Animation = gesture;

    private static Sprite DrawShadow() => Sprite.Draw(ShadowSize.X, ShadowSize.Y, static pen =>
        pen.Fill(Outline.Ellipse(new(0, 0, ShadowSize.X, ShadowSize.Y)), Palette.Ink.WithAlpha(0.24f)));
}
