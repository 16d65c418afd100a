using System.Numerics;
using App.Activities.WordGames.Tapper;
using App.UI.Kit;
using Kivo.Rules;
using Zerin.Engine;

namespace App.WordTapper.Scripts.Game;

/// <summary>A mole that holds a sign with the picture of a word. What of it is below its hole's edge can't be touched.</summary>
internal sealed class WordTapperMoleView : UiNode
{
    public const string Figure = "mole";
    public const string UpSound = OwnEffects.MoleUp;
    public const string CaughtSound = OwnEffects.MoleCaught;
    public const string LaughSound = OwnEffects.Laugh;

    private const string Idle = "idle";
    private const float PictureSide = 150;

    // A jump must not show that there are no feet.
    private const float Sunk = 34;

    /// <summary>So much of it is seen when it only looks out: the hat and the eyes.</summary>
    private const float Peeking = 176;

    private const float PeekSeconds = 0.2f;
    private const float JumpSeconds = 0.34f;
    private const float DuckSeconds = 0.22f;

    // Nobody may be there any more.
    private const int MostHeardJumps = 4;

    private static readonly Vector2 BodySize = new(234, 396);
    private static readonly Vector2 SignSize = new(246, 199);

    private readonly Skeleton _figure;
    private readonly Image _picture = new() { TakesPointer = false };
    private readonly UiNode _sign;
    private readonly UiNode _stars = new("Stars", new DizzyStars()) { Anchors = Anchors.Top, At = new(0, -26), Active = false };
    private float _up;
    private float _down = -BodySize.Y;

    /// <param name="place">"garden" or "beach", for which it has a hat.</param>
    /// <param name="signMask">Lies over the picture: the sign's frame and the paws.</param>
    public WordTapperMoleView(string place, Sprite? signMask) : base("Mole")
    {
        (Anchors, Size) = (Anchors.Bottom, BodySize);
        _figure = new() { Data = Figures.Of(Figure) };
        _figure.Set(0, Idle, loop: true).Time = Dice.Float(0, 1);
        _figure.Set(1, "blink", loop: true).Time = Dice.Float(0, 3);
        _figure.Set(2, place, loop: true);
        _sign = new UiNode("Sign")
        {
            Anchors = Anchors.Bottom,
            At = new(0, 8),
            Size = SignSize,
            Children =
            {
                new UiNode("Paper", new Plate { Fill = Palette.TintSky, TakesPointer = false }).Inset(28, 24, 28, 20),
                new UiNode("Picture", _picture) { Size = new(PictureSide), At = new(0, -2) },
                new UiNode("Frame", new Image { Sprite = signMask, TakesPointer = false }) { Anchors = Anchors.Fill },
            },
        };
        Children.Add(new UiNode("Body", _figure) { Anchors = Anchors.Fill });
        Children.Add(_sign);
        Children.Add(_stars);
        Add(new Touchable()).Pressed += _ => OnTap?.Invoke(this);
    }

    public event Action<WordTapperMoleView>? OnTap;

    /// <summary>Address of the picture on its sign.</summary>
    public string Word { get; private set; } = "";

    /// <summary>Whether it plays along while this word is asked for.</summary>
    public bool ShowThisPhase { get; set; }

    /// <param name="place">How far it comes out, and how far it goes down.</param>
    public void Settle(LpWordTapper.HolePosition place)
    {
        (_up, _down) = (place.TopPosition - Sunk, place.BottomPosition - Sunk);
        Rest();
        At = new(0, _down);
    }

    public void SetWord(string word, Sprite? picture)
    {
        (Word, _picture.Sprite) = (word, picture);
        _sign.Active = true;
    }

    /// <summary>
    /// Looks out, jumps up, stays a while and goes down; again and again, unless it is wanted only once. Whom nobody catches
    /// soon jumps in silence.
    /// </summary>
    public void Play(float pauseSeconds, float staySeconds, bool again = true)
    {
        var jumps = 0;
        Rest();
        new Sequence()
            .Wait(pauseSeconds)
            .Append(this.SlideYTo(Peeking - BodySize.Y, PeekSeconds).Eased(Ease.BackOut))
            .Wait(Dice.Float(0.25f, 0.45f))
            .Call(() =>
            {
                if (jumps++ < MostHeardJumps)
                {
                    UiSounds.Play(UpSound);
                }
            })
            .Append(Jump())
            .Join(this.Punch(new(-0.1f, 0.12f), 0.5f, elasticity: 0.6f))
            .Wait(staySeconds)
            .Append(this.SlideYTo(_down, DuckSeconds).Eased(Ease.QuadIn))
            .Repeated(again ? -1 : 1);
    }

    public void Duck(float afterSeconds = 0)
    {
        Rest();
        this.SlideYTo(_down, DuckSeconds).Eased(Ease.QuadIn).After(afterSeconds);
    }

    /// <summary>It is startled and gone.</summary>
    public void Flee()
    {
        var isOut = At.Y > _down + 1;
        Duck(isOut ? Dice.Float(0.12f, 0.3f) : 0);
        _figure.Set(0, isOut ? "surprised" : Idle, loop: !isOut);
    }

    /// <summary>It was the right one: squashed flat, up again, and dizzy.</summary>
    public void BeCaught()
    {
        Rest();
        Jump();
        this.Punch(new(0.24f, -0.34f), 0.7f, elasticity: 0.7f);
        _figure.Set(0, "dizzy", loop: true);
        _stars.Active = true;
        _sign.Punch(new(0.16f, 0.16f), 0.6f).After(0.15f);
    }

    /// <summary>It was not the one, and thinks that is very funny.</summary>
    public void Laugh()
    {
        Rest();
        Jump();
        this.Punch(new(0.08f, -0.1f), 0.5f);
        _figure.Set(0, "laugh", loop: true);
    }

    /// <summary>Comes out without its sign, for joy.</summary>
    public void Dance(float afterSeconds)
    {
        Rest();
        _sign.Active = false;
        _figure.Set(0, "dance", loop: true);
        Jump().After(afterSeconds);
    }

    /// <summary>Nothing depends on it now, and it laughs all the same.</summary>
    public void Tickle()
    {
        UiSounds.Play(LaughSound);
        Scale = Vector2.One;
        this.Punch(new(0.14f, -0.2f), 0.5f, elasticity: 0.7f);
    }

    private Tween Jump() => this.SlideYTo(_up, JumpSeconds).Eased(Ease.BackOut, 1.4f);

    private void Rest()
    {
        Tween.Kill(this);
        Scale = Vector2.One;
        _stars.Active = false;
        _figure.MakeCurrent(Idle);
    }
}
