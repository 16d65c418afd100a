using App.UI.Audio;
using App.UI.Kit;
using Kivo.Rules;
using Zerin.Engine;

namespace App.PaintBy.Scripts;

/// <summary>One thing of the picture, and the colour that it wants to have.</summary>
public sealed class PaintPiece : Component
{
    private const string TryAgainAudio = LpPaintBy.GetPaintByContentResponse.TryAgain;
    private const string PaintSound = OwnEffects.Splash;
    private const float HopHeight = 0.12f;
    private const float HopSeconds = 0.4f;
    private const float HintShare = 0.3f;

    private static readonly Colour Paper = Colour.Hex("#E3E9F6");
    private static readonly Colour PaperForWhite = Colour.Hex("#BFCAE4");

    public required LpPaintBy.PaintingArea Piece { get; init; }

    public required LpPaintBy.Color Paint { get; init; }

    public required SpriteRenderer Renderer { get; init; }

    public required PaintByModel Model { get; init; }

    public bool HasChanged { get; private set; }

    /// <summary>Whoever paints something white sees that it has changed.</summary>
    private Colour Unpainted => ColorButton.GetColor(Paint) == Colour.White ? PaperForWhite : Paper;

    public bool IsCorrectColor(int colorKey) => colorKey == Piece.ColorKey;

    /// <summary>Says what is to be done with it: "Color the crab red."</summary>
    public Task Ask(CancellationToken ct)
    {
        Model.Asked = this;
        return SayOrNameColor(LpPaintBy.GetPaintByContentResponse.TaskOf(Piece), ct);
    }

    public Task NameColor(CancellationToken ct) => Narrator.Say(Paint.Audio, ct);

    /// <summary>Is painted once.</summary>
    public void SetColor(Colour color)
    {
        if (HasChanged)
        {
            return;
        }

        HasChanged = true;
        Renderer.Colour = color;
        UiSounds.Play(PaintSound);
        Node.Punch(new(HopHeight), HopSeconds, vibrato: 3);
        Model.ChangedColor(this);
    }

    /// <summary>
    /// Says it once for each touch, however long the finger stays. From then on it is pale in its own colour: a child that
    /// didn't understand the words sees what to look for. Whoever only took another thing than the one that is asked for hears the
    /// task once more.
    /// </summary>
    public void WrongColorSelected()
    {
        Node.SayNo(0.12f);
        if (Model.PassOver(this) is { } asked)
        {
            Loop.Forget(asked.Ask(Token));
            return;
        }

        Renderer.Colour = Colour.Mix(Unpainted, ColorButton.GetColor(Paint), HintShare);
        Loop.Forget(SayOrNameColor(TryAgainAudio, Token));
        Model.CountMistake();
    }

    public void ResetPiece()
    {
        HasChanged = false;
        Renderer.Colour = Unpainted;
    }

    protected override void OnCreate() => ResetPiece();

    /// <summary>A content may have no such line; the colour always has a name.</summary>
    private Task SayOrNameColor(string address, CancellationToken ct) => Narrator.Say(Assets.Exists(address) ? address : Paint.Audio, ct);
}
