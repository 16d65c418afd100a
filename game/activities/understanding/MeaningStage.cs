using App.UI.Audio;
using App.UI.Kit;
using App.Understanding;
using Zerin.Engine;

namespace App.Activities.Understanding;

/// <summary>The board, three cards, and a friend beside them.</summary>
internal sealed class MeaningStage : UiNode
{
    private const float MoveSeconds = 0.5f;
    private const float Stagger = 0.25f;
    private const float DropSeconds = 1;
    private const float CardTurnSeconds = 0.5f;
    private const float EdgeGap = 36;

    private const float RoundsScale = 0.62f;

    private readonly CanvasGroup _touch = new() { Interactable = false };
    private readonly UiNode _hostPlace = new("Host") { Anchors = Anchors.BottomLeft, At = new(20, 24), Size = new(300, 338) };
    private UiNode? _rounds;

    /// <param name="placeholder">Is seen on the board before the first question.</param>
    public MeaningStage(string placeholder) : base("Play")
    {
        Anchors = Anchors.Fill;
        Board = new VideoContainer(placeholder);

        // On a narrow screen the friend is smaller, or it would stand before the first letters.
        var room = ((Screen.Width - Board.Text.Size.X) / 2) - _hostPlace.At.X;
        _hostPlace.Scale = new(MathF.Min(1, room / _hostPlace.Size.X));
        Add(_touch);
        Children.Add(Board);
        Children.Add(_hostPlace);
        foreach (var frame in TargetFrames)
        {
            Children.Add(frame);
        }

        Children.Add(Board.ReplayButton);
        SubmitButton.Add(new TapMe());
        Children.Add(SubmitButton);
        SetTransformsFromKeyFrame(KeyFrame.Initial);
    }

    public VideoContainer Board { get; }

    /// <summary>Reacts to the answers.</summary>
    public CharacterFigure Host { get; private set; } = null!; // Invited before the curtain rises.

    public IReadOnlyList<TargetFrame> TargetFrames { get; } = [new(Palette.TintSky), new(Palette.TintPeach), new(Palette.TintMint)];

    public RoundButton SubmitButton { get; } = new("Submit", Icon.Check, RoundButton.MainSize) { Tone = Tone.Go, Anchors = Anchors.Bottom, At = new(0, 36), Active = false };

    /// <summary>Whether a finger can answer.</summary>
    public bool IsTouchable
    {
        set => _touch.Interactable = value;
    }

    /// <param name="friend">One of <see cref="Speakers"/>.</param>
    public void Invite(string friend)
    {
        Host = new() { Who = friend, Animation = "idle", JumpsWhenTapped = true };
        _hostPlace.Add(Host);
    }

    /// <summary>Above on the right, as the board hangs in the middle.</summary>
    public void LayRounds(int count)
    {
        // On a narrow screen, more than five only have room beside the board if they are smaller.
        var room = ((Screen.Width - (Board.Size.X * KeyFrame.PresentOptions.BoardScale)) / 2) - EdgeGap;
        _rounds = RoundIndicator.MakeRow(count);
        (_rounds.Anchors, _rounds.At, _rounds.Scale) = (Anchors.TopRight, new(-EdgeGap, -EdgeGap), new(MathF.Min(RoundsScale, room / (count * RoundIndicator.Pitch))));
        Children.Add(_rounds);
        ShowRound(0);
    }

    public void ShowRound(int round) => RoundIndicator.Show(_rounds!, round); // Laid before the first round.

    /// <summary>The board falls into the picture on its ropes.</summary>
    public Task DropBoard(CancellationToken ct) => Board.SlideTo(KeyFrame.Intro.Board, DropSeconds).Eased(Ease.BounceOut).Ended.WaitAsync(ct);

    public void SetTransformsFromKeyFrame(KeyFrame layout)
    {
        Tween.Kill(Board);
        (Board.At, Board.Scale) = (layout.Board, new(layout.BoardScale));
        foreach (var (i, frame) in TargetFrames.Index())
        {
            Tween.Kill(frame);
            frame.At = layout.PlaceOfCard(i);
        }
    }

    /// <summary>One thing after another, so that a child can follow. Cards that were taken away take no time.</summary>
    public async Task AnimateContainerAndTargetFrames(KeyFrame layout, bool boardFirst, CancellationToken ct)
    {
        var start = boardFirst ? Stagger : 0;
        foreach (var (i, frame) in TargetFrames.Index().Where(static place => place.Item.Active))
        {
            frame.SlideTo(layout.PlaceOfCard(i), MoveSeconds).After(start);
            start += Stagger;
        }

        var boardStart = boardFirst ? 0 : start;
        Board.SlideTo(layout.Board, MoveSeconds).After(boardStart);
        Board.ScaleTo(layout.BoardScale, MoveSeconds).After(boardStart);
        await Loop.Seconds(MathF.Max(start, boardStart) + MoveSeconds, ct);
    }

    public Task TurnCardsUp(CancellationToken ct)
    {
        var delay = 0f;
        foreach (var frame in TargetFrames.Where(static frame => frame.Active))
        {
            frame.TurnUp(delay);
            delay += Stagger;
        }

        return Loop.Seconds(delay + CardTurnSeconds - Stagger, ct);
    }

    /// <returns>The card that was tapped; null where the question is to be asked once more.</returns>
    public async Task<TargetFrame?> NextTap(CancellationToken ct)
    {
        var tap = new TaskCompletionSource<TargetFrame?>();
        Board.ReplayButton.Active = true;
        Board.ReplayButton.PopIn();
        Board.ReplayButton.Clicked += AskAgain;
        Board.Surface.Tapped += TouchBoard;
        foreach (var frame in TargetFrames)
        {
            frame.Tapped += Answer;
        }

        IsTouchable = true;
        try
        {
            return await tap.Task.WaitAsync(ct);
        }
        finally
        {
            IsTouchable = Board.ReplayButton.Active = false;
            Board.ReplayButton.Clicked -= AskAgain;
            Board.Surface.Tapped -= TouchBoard;
            foreach (var frame in TargetFrames)
            {
                frame.Tapped -= Answer;
            }
        }

        void AskAgain() => tap.TrySetResult(null);
        void TouchBoard(PointerEvent touch) => AskAgain();
        void Answer(TargetFrame frame) => tap.TrySetResult(frame);
    }

    /// <summary>Ends when the child presses the green button below the finished rounds.</summary>
    public async Task WaitForSubmit(CancellationToken ct)
    {
        var pressed = new TaskCompletionSource();
        (SubmitButton.Active, SubmitButton.Interactable, IsTouchable) = (true, true, true);
        SubmitButton.PopIn();
        SubmitButton.Clicked += Press;
        try
        {
            await pressed.Task.WaitAsync(ct);
        }
        finally
        {
            SubmitButton.Clicked -= Press;
            SubmitButton.Interactable = false;
        }

        void Press() => pressed.TrySetResult();
    }
}
