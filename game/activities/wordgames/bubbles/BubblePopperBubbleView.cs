using System.Numerics;
using App.Activities.WordGames;
using App.UI.Kit;
using Kivo.Rules;
using Zerin.Engine;

namespace App.BubblePopper.Scripts.Game;

/// <summary>A bubble with a picture in it. It wobbles when it touches something, and bursts under the finger.</summary>
internal sealed class BubblePopperBubbleView : Component, IPointerDown
{
    public const float Radius = 1;
    public const string PopSound = OwnEffects.BubblePop;
    public const string WrongSound = OwnEffects.BubbleWrong;

    private const float PictureSide = 1.36f;
    private const float Breath = 0.022f;
    private const float BreathsPerSecond = 0.7f;
    private const float HardestBump = 0.14f;
    private const float WobblesPerSecond = 3.2f;
    private const float BumpFading = 2.6f;
    private const float BurstSeconds = 0.16f;
    private const float FallSeconds = 0.6f;

    private static readonly Colour[] RightDrops = [Palette.Paper, Palette.TintSky, Palette.TintPink, Palette.Sun];
    private static readonly Colour[] WrongDrops = [Palette.Lock, Palette.PaperLip];
    private static readonly Colour[] FaintDrops = [Palette.Paper.WithAlpha(0.6f)];

    private readonly SpriteRenderer _balloon;
    private readonly SpriteRenderer _word;
    private readonly Node _body;
    private float _time;
    private float _bump;

    private BubblePopperBubbleView(Sprite? balloon, int order)
    {
        _balloon = new() { Sprite = balloon, Size = new(2 * Radius), Order = 2 * order };
        _word = new() { Size = new(PictureSide), Order = (2 * order) + 1 };
        _body = new Node("Body") { Children = { new Node("Balloon", _balloon), new Node("Word", _word) } };
    }

    public event Action<BubblePopperBubbleView>? OnTap;

    /// <summary>Address of its picture.</summary>
    public string Word { get; private set; } = "";

    /// <summary>Units a second.</summary>
    public Vector2 Velocity { get; set; }

    public Vector2 Place
    {
        get => new(Node.LocalPosition.X, Node.LocalPosition.Y);
        set => Node.LocalPosition = new(value, 0);
    }

    /// <summary>A hidden bubble neither moves nor can be touched.</summary>
    public bool IsVisible
    {
        get => Node.Active;
        set => Node.Active = value;
    }

    /// <summary>On a node of its own, hidden.</summary>
    /// <param name="balloon">The bubble itself.</param>
    /// <param name="order">Its place among the others: what is higher lies over them.</param>
    public static BubblePopperBubbleView Make(Sprite? balloon, int order)
    {
        var bubble = new BubblePopperBubbleView(balloon, order);
        _ = new Node("Bubble", bubble, new CircleCollider { Radius = Radius }) { Active = false, Children = { bubble._body } };
        return bubble;
    }

    public void OnPointerDown(PointerEvent e) => OnTap?.Invoke(this);

    public void Appear(string word, Sprite? picture, float delay)
    {
        (Word, _word.Sprite) = (word, picture);
        (_time, _bump) = (Dice.Float(0, 10), HardestBump);
        IsVisible = true;
        Node.PopIn(delay);
    }

    /// <param name="strength">1 for the hardest bump.</param>
    public void Bump(float strength) => _bump = MathF.Max(_bump, HardestBump * strength);

    /// <summary>It bursts, and its picture jumps out.</summary>
    public void Burst()
    {
        UiSounds.Play(PopSound);
        Leave(RightDrops, 1.35f, FallSeconds, static picture => picture.ScaleTo(1.5f, FallSeconds / 2).Eased(Ease.BackOut, 2.5f));
    }

    /// <summary>It was not the one: the picture falls out.</summary>
    public void Drop()
    {
        UiSounds.Play(WrongSound);
        Leave(WrongDrops, 1.1f, FallSeconds, static picture =>
        {
            picture.TurnTo(Dice.Float(-60, 60), FallSeconds);
            picture.MoveLocalYTo(picture.LocalPosition.Y - 5, FallSeconds).Eased(Ease.QuadIn);
        });
    }

    /// <summary>Bursts without a sound, to make room.</summary>
    public void Vanish() => Leave(FaintDrops, 1.15f, BurstSeconds, static picture => picture.ScaleTo(0, BurstSeconds));

    protected override void OnUpdate()
    {
        _time += Time.DeltaTime;
        _bump *= MathF.Exp(-BumpFading * Time.DeltaTime);
        var squeeze = (Breath * MathF.Sin(_time * MathF.Tau * BreathsPerSecond)) + (_bump * MathF.Sin(_time * MathF.Tau * WobblesPerSecond));
        _body.Scale = new(1 + squeeze, 1 - squeeze);
    }

    /// <summary>The bubble is gone in this very frame. What is still seen of it goes by itself.</summary>
    private void Leave(IReadOnlyList<Colour> drops, float stretch, float seconds, Action<Node> move)
    {
        IsVisible = false;
        Remain(_balloon, BurstSeconds).ScaleTo(stretch, BurstSeconds);
        move(Remain(_word, seconds));
        Node.Parent!.Children.Add(Sparks.Drops(Node.LocalPosition, drops)); // All bubbles hang in their field.
    }

    private Node Remain(SpriteRenderer part, float seconds)
    {
        var look = new SpriteRenderer { Sprite = part.Sprite, Size = part.Size, Order = part.Order };
        var rest = new Node("Rest", look) { LocalPosition = Node.LocalPosition };
        Node.Parent!.Children.Add(rest); // All bubbles hang in their field.
        look.FadeTo(0, seconds).Eased(Ease.QuadIn).OnComplete(rest.Destroy);
        return rest;
    }
}
