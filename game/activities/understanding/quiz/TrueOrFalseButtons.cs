using App.UI.Kit;
using Kivo.Rules;
using Zerin.Engine;

namespace App.Activities.Understanding.Quiz;

/// <summary>Yes and no. They come out from behind the card when there is something to answer.</summary>
internal sealed class TrueOrFalseButtons : UiNode
{
    private const float HiddenY = 92;
    private const float ShownY = -222;
    private const float MoveSeconds = 0.35f;

    private readonly CanvasGroup _group = new() { Interactable = false };
    private readonly CardButton _yes;
    private readonly CardButton _no;
    private TaskCompletionSource<bool> _answer = new();

    public TrueOrFalseButtons() : base("Buttons")
    {
        Add(_group);
        (At, Active) = (new(0, HiddenY), false);
        Children.Add(_yes = Make("yes", OwnPictures.Yes, Tone.Go, answer: true, -108));
        Children.Add(_no = Make("no", OwnPictures.No, Tone.Coral, answer: false, 108));
    }

    /// <summary>Whether an answer is taken.</summary>
    public bool AreActive
    {
        get => _group.Interactable;
        private set => _group.Interactable = value;
    }

    /// <summary>Ends with the touch of a button, not only when the finger is lifted.</summary>
    /// <param name="only">The answer whose button comes out alone; null for both.</param>
    public Task<bool> Ask(bool? only = null)
    {
        if (!AreActive)
        {
            _answer = new();
            (_yes.Active, _no.Active) = (only != false, only != true);
            Active = AreActive = true;
            this.SlideYTo(ShownY, MoveSeconds).Eased(Ease.BackOut);
        }

        return _answer.Task;
    }

    public void Hide()
    {
        AreActive = false;
        this.SlideYTo(HiddenY, MoveSeconds).Eased(Ease.QuadIn).OnComplete(() => Active = false); // The card may leave without another one below it.
    }

    private CardButton Make(string word, string picture, Tone tone, bool answer, float x)
    {
        var button = new CardButton(word, new(200, 236)) { Tone = tone, At = new(x, 0) };
        button.Face.Children.Add(new PictureBox("Picture", picture) { Size = new(118), At = new(0, 30) });
        button.Face.Children.Add(new Text("Word", 62) { Words = word, IsForReading = true, Colour = Palette.Paper, Anchors = Anchors.Bottom, At = new(0, 6), Size = new(190, 78) });
        button.Add(new Touchable()).Pressed += _ => Answer(answer);
        return button;
    }

    private void Answer(bool answer)
    {
        if (AreActive)
        {
            _answer.TrySetResult(answer);
        }
    }
}
