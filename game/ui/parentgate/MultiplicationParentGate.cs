using System.Globalization;
using App.UI.Audio;
using App.UI.Kit;
using Zerin.Engine;

namespace App.ParentGate;

/// <summary>
/// Asks for the product of two numbers. There is one try each time; a tap beside the question or Escape ends it too, and opens
/// nothing, whatever was typed.
/// </summary>
public sealed class MultiplicationParentGate : Component, IParentGate
{
    private const int LowestNum = 2;
    private const int HighestNum = 9;
    private const int NoNumber = -1;
    private const string AskGrownUp = "voice_ask_grown_up";

    private int _product;
    private double _askedAt;
    private TaskCompletionSource<bool>? _answer;

    public required Popup Popup { get; init; }
    public required Label FirstNumText { get; init; }
    public required Label SecondNumText { get; init; }
    public required TextField Answer { get; init; }
    public required Button Submit { get; init; }

    public void Present(Action<bool> callback) => Loop.Forget(PresentAndTell(callback));

    /// <summary>False at once while it already asks somebody else.</summary>
    public async Task<bool> Present()
    {
        if (_answer is not null)
        {
            return false;
        }

        _answer = new TaskCompletionSource<bool>();
        GenerateProblem();
        Popup.Active = true;
        _askedAt = Time.Now;
        Answer.TakeFocus();
        Speak();
        var isCorrect = await _answer.Task;
        if (!isCorrect && IsAlive && Answer.Value.Length > 0)
        {
            // A grown-up who mistyped sees why nothing opens.
            await Popup.Panel.SayNo().Ended.WaitAsync(Application.RunToken);
        }

        await Popup.Hide(Application.RunToken);

        // Whoever asks while it goes away would wait behind a closed gate.
        _answer = null;
        return isCorrect;
    }

    protected override void OnCreate()
    {
        Popup.Active = false;
        Popup.Background.Clicked += Cancel;
        Popup.CloseButton?.Clicked += Cancel;
        Answer.Ended += EndInput;
        Submit.Clicked += SubmitAnswer;
    }

    // Otherwise the menu would open over it, and take the keyboard away: whatever was typed would count.
    protected override void OnUpdate()
    {
        if (_answer is not null && Keyboard.Take(Key.Escape))
        {
            Cancel();
        }
    }

    protected override void OnDestroy() => Cancel();

    /// <summary>A child that can't read has come here by mistake, or wants something that only a grown-up can open.</summary>
    private void Speak()
    {
        if (Assets.Exists(AskGrownUp))
        {
            Loop.Forget(Narrator.Say(AskGrownUp, Token));
        }
    }

    private void Cancel() => _answer?.TrySetResult(false);

    // The press that cancels also takes the keyboard away, and comes before its click.
    private bool IsBeingCancelled =>
        Pointer.WentDown && Pointer.Target?.GetAbove<Button>() is { } pressed && (pressed == Popup.Background || pressed == Popup.CloseButton?.Button);

    private void EndInput(string input)
    {
        if (input.Length == 0 && Time.Now - _askedAt < Motion.SecondTapSeconds)
        {
            Answer.TakeFocus();
        }
        else if (!IsBeingCancelled)
        {
            ReadInput(input);
        }
    }

    private void SubmitAnswer() => ReadInput(Answer.Value);

    private void ReadInput(string input)
    {
        var given = int.TryParse(input, NumberStyles.Integer, CultureInfo.CurrentCulture, out var number) ? number : NoNumber;
        _answer?.TrySetResult(given == _product);
    }

    private void GenerateProblem()
    {
        var (first, second) = (Dice.IntInclusive(LowestNum, HighestNum), Dice.IntInclusive(LowestNum, HighestNum));
        _product = first * second;
        FirstNumText.Text = first.ToString(CultureInfo.InvariantCulture);
        SecondNumText.Text = second.ToString(CultureInfo.InvariantCulture);
        Answer.SetSilently("");
    }

    private async Task PresentAndTell(Action<bool> callback) => callback(await Present());
}
