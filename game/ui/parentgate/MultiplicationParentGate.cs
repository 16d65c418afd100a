using System.Globalization;
using App.UI.Audio;
using App.UI.Kit;
using Zerin.Engine;

namespace App.ParentGate;

/// <summary>
/// Asks for the product of two numbers. There is one try each time; a tap beside the question or Escape ends it too, and opens
/// nothing, whatever was typed. Who taps the digits is asked twice: one of a hundred answers tapped at random is right, and
/// children like to tap.
/// </summary>
public sealed class MultiplicationParentGate : Component, IParentGate
{
    private const int LowestNum = 2;
    private const int HighestNum = 9;
    private const int NoNumber = -1;
    private const string AskGrownUp = "voice_ask_grown_up";

    private int _product;
    private bool _isTapped;
    private bool _isSecond;
    private TaskCompletionSource<bool>? _answer;

    public required Popup Popup { get; init; }
    public required Label FirstNumText { get; init; }
    public required Label SecondNumText { get; init; }
    public required Text Help { get; init; }
    public required TextField Answer { get; init; }

    /// <summary>The digits to tap.</summary>
    public required TypingKeys Keys { get; init; }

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
        (_isTapped, _isSecond) = (false, false);
        GenerateProblem();
        Popup.Active = true;
        Help.Key = "gate_help";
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
        Keys.Wrote += () => _isTapped = true;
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

    /// <summary>Any press takes the keyboard away, a finger's beside a digit too. What it means, its click says.</summary>
    private void EndInput(string input)
    {
        if (Pointer.WentDown)
        {
            Answer.TakeFocus();
        }
        else
        {
            ReadInput(input);
        }
    }

    private void SubmitAnswer() => ReadInput(Answer.Value);

    private void ReadInput(string input)
    {
        var given = int.TryParse(input, NumberStyles.Integer, CultureInfo.CurrentCulture, out var number) ? number : NoNumber;
        if (given == _product && _isTapped && !_isSecond)
        {
            AskAgain();
        }
        else
        {
            _answer?.TrySetResult(given == _product);
        }
    }

    private void AskAgain()
    {
        _isSecond = true;
        Help.Key = "gate_once_more";
        GenerateProblem();
        Answer.TakeFocus();
    }

    private void GenerateProblem()
    {
        var (first, second, before) = (0, 0, _product);
        do
        {
            (first, second) = (Dice.IntInclusive(LowestNum, HighestNum), Dice.IntInclusive(LowestNum, HighestNum));
            _product = first * second;
        }
        while (_product == before); // Who always taps the same gets nowhere.

        FirstNumText.Text = first.ToString(CultureInfo.InvariantCulture);
        SecondNumText.Text = second.ToString(CultureInfo.InvariantCulture);
        Answer.SetSilently("");
    }

    private async Task PresentAndTell(Action<bool> callback) => callback(await Present());
}
