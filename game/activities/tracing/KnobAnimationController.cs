using System.Numerics;
using App.UI.Audio;
using App.UI.Kit;
using Zerin.Engine;

namespace App.ZuvudAzazova.Scripts.Engine;

/// <summary>
/// The friend that is led along the strokes. It stands on a golden disc, where the finger takes it, and walks while it is
/// led; round a curve it flies.
/// </summary>
internal sealed class KnobAnimationController : Component
{
    /// <summary>Of the friend, in units.</summary>
    public const float Height = 1.5f;

    private const float DiscRadius = 44;
    private const float FriendScale = 0.46f;
    private const float CallScale = 1.18f;
    private const float CallSeconds = 0.7f;
    private const float HopSeconds = 0.25f;

    private readonly CharacterFigure _friend = new() { Who = Speakers.Pip, Animation = "idle", Order = 21 };
    private readonly Node _disc = new("Disc", new SpriteRenderer { Sprite = DrawDisc(), Order = 20 });
    private Tween? _call;

    /// <summary>Where the friend stands. Nobody is there without one.</summary>
    public LetterController? Letter { get; set; }

    /// <summary>The disc says "take me", so it is there only as long as a letter waits to be written.</summary>
    public bool CanBeTaken
    {
        set => _disc.Active = value;
    }

    public void PlayIdleBreathe()
    {
        _friend.Animation = "idle";
        _call ??= new Sequence().Append(_disc.ScaleTo(CallScale, CallSeconds)).Append(_disc.ScaleTo(1, CallSeconds)).Repeated(-1);
    }

    public void PlayHeadMove()
    {
        _friend.Animation = Letter?.Shape == StrokeShape.Curved ? "fly" : "walk";
        _call?.Kill();
        _call = null;
        _disc.Scale = Vector2.One;
    }

    /// <summary>"Here I am!"</summary>
    public void Call()
    {
        _friend.Play("wave");
        _disc.Punch(new(0.35f), CallSeconds, vibrato: 3);
    }

    public void PlayErrorState()
    {
        PlayIdleBreathe();
        _friend.Play("surprised");
        _disc.SayNo(0.12f);
    }

    /// <summary>Leaves the letter, so that the word can be read.</summary>
    /// <param name="top">Above its head.</param>
    public void StepAside(Vector3 top)
    {
        Letter = null;
        Node.MoveTo(top - new Vector3(0, Height, 0), HopSeconds).Eased(Ease.QuadOut);
    }

    public void PlayCelebration(bool isFinal)
    {
        _friend.Animation = "idle";
        _friend.Play(isFinal ? "dance" : "cheer");
    }

    protected override void OnCreate()
    {
        Node.Children.Add(_disc);
        Node.Children.Add(new Node("Friend", _friend) { Scale = new(FriendScale) });
    }

    protected override void OnUpdate()
    {
        if (Letter is not null)
        {
            Node.Position = new(Letter.Knob, 0);
        }
    }

    private static Sprite DrawDisc() => Sprite.Draw(DiscRadius * 2, DiscRadius * 2, static pen =>
    {
        var disc = Outline.Circle(new(DiscRadius), DiscRadius - 4);
        Shadow.Button.Draw(pen, disc);
        pen.Fill(disc, Palette.Sun);
        pen.Stroke(disc, Palette.Paper, 8);
    });
}
