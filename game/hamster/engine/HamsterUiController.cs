using App.Audio;
using App.Hamster.Scripts.Core;
using App.UI.Kit;
using Zerin.Engine;

namespace App.Hamster.Scripts.Engine;

/// <summary>One maze after another: the child lays pipes, the hamster runs, and the next one waits.</summary>
internal sealed class HamsterUiController : Component
{
    private const string Help = "voice_hamster_help";

    private const float ReminderSeconds = 25;
    private const int MostReminders = 3;

    private bool _isSolved;
    private bool _isSkipped;

    public event Action? MazeSkipped;

    public required HamsterPuzzleModel Model { get; init; }

    public required HamsterActor Actor { get; init; }

    public required PipeHand Hand { get; init; }

    public required RoundButton Skip { get; init; }

    public required RoundButton Switch { get; init; }

    public required TextField Name { get; init; }

    public required RoundButton KeepName { get; init; }

    /// <summary>The child for whom the service keeps the hamsters.</summary>
    public required Func<string> RequestActiveProfileUuid { get; init; }

    private PsHamster.Color Color => Actor.Figure.Color;

    /// <summary>The hamster that is known already.</summary>
    public void Greet(PsHamster.HamsterInfo? hamster)
    {
        Switch.Active = false;
        if (hamster is not null)
        {
            UpdateHamster(hamster);
        }
    }

    /// <summary>Everything from the first meeting on.</summary>
    public async Task Play(PsHamster.HamsterInfo? hamster, CancellationToken ct)
    {
        if (!Model.OnboardingCompleted && hamster is not null)
        {
            Loop.Forget(Narrator.Say("voice_hamster_hello", Speakers.Pip, ct));
            var name = await HamsterNaming.Ask(hamster, ct);
            Loop.Forget(Save(name));
        }

        Node.Add(new RestWatch { Seconds = ReminderSeconds, Most = MostReminders, Rested = () => Loop.Forget(Narrator.Say(Help, Token)), IsBusy = () => Narrator.IsSpeaking || Popup.IsAnyOpen || !Hand.IsEnabled });
        Loop.Forget(Narrator.Say(Help, ct));
        while (true)
        {
            await PlayMaze(ct);
            Model.BeginMaze();
            Actor.SetPosition(Model.HamsterPosition);
        }
    }

    protected override void OnCreate()
    {
        Model.PuzzleSolved += OnMapCompleted;
        Model.HamsterActivated += UpdateHamster;
        Skip.Clicked += OnPressReset;
        Switch.Clicked += ChangeHamster;
        Name.Changed += OnNameValueChanged;
        KeepName.Clicked += ChangeHamsterName;
        KeepName.Active = false;
        Actor.SetPosition(Model.HamsterPosition);
    }

    protected override void OnDestroy()
    {
        KeepName.Clicked -= ChangeHamsterName;
        Name.Changed -= OnNameValueChanged;
        Switch.Clicked -= ChangeHamster;
        Skip.Clicked -= OnPressReset;
        Model.HamsterActivated -= UpdateHamster;
        Model.PuzzleSolved -= OnMapCompleted;
    }

    private async Task PlayMaze(CancellationToken ct)
    {
        (_isSolved, _isSkipped) = (false, false);
        var navigator = new HamsterNavigator(Model, Actor);
        Hand.Moved += navigator.Notice;
        Hand.IsEnabled = true;
        Loop.Forget(navigator.Explore(() => _isSolved || _isSkipped, ct));
        await Loop.Until(() => _isSolved || _isSkipped, ct);
        Hand.Moved -= navigator.Notice;
        Hand.IsEnabled = false;
        if (_isSkipped)
        {
            return;
        }

        Skip.Interactable = false;
        UiSounds.Play("sound_star_2");
        await navigator.FollowInfluenceMap(ct);
        Actor.Figure.Cheer(1);
        UiSounds.Play("sound_pet_munch");
        await Loop.Seconds(1, ct);
        Loop.Forget(Model.CompleteMaze(RequestActiveProfileUuid()));
        await HamsterVictoryScreen.Show(Color, ct);
        Skip.Interactable = true;
    }

    private void OnMapCompleted() => _isSolved = true;

    /// <summary>A maze with pipes in it isn't thrown away by a slip of the finger.</summary>
    private void OnPressReset() => Loop.Forget(AskToSkip(Token));

    private async Task AskToSkip(CancellationToken ct)
    {
        var hasPipes = Model.HamsterBoard.PlayedPieces.Any(static piece => !piece.Locked);
        if (!_isSolved && !Popup.IsAnyOpen && (!hasPipes || await ConfirmSkip(ct)) && !_isSolved)
        {
            MazeSkipped?.Invoke();
            _isSkipped = true;
        }
    }

    private static async Task<bool> ConfirmSkip(CancellationToken ct)
    {
        var answer = new TaskCompletionSource<bool>(TaskCreationOptions.RunContinuationsAsynchronously);
        var yes = new RoundButton("Yes", Icon.Next, RoundButton.MainSize) { Tone = Tone.Go, At = new(150, -20) };
        var no = new RoundButton("No", Icon.Close, RoundButton.MainSize) { At = new(-150, -20) };
        yes.Clicked += () => answer.TrySetResult(true);
        no.Clicked += () => answer.TrySetResult(false);
        var popup = new Popup("Another maze", new(760, 420)) { Active = false, Panel = { Children = { no, yes } } };
        popup.Background.Clicked += () => answer.TrySetResult(false);
        popup.SetParent(null);
        popup.Active = true;
        var isWanted = await answer.Task.WaitAsync(ct);
        await popup.Close(ct);
        return isWanted;
    }

    private void UpdateHamster(PsHamster.HamsterInfo hamster)
    {
        Actor.Figure.Color = hamster.Color;
        Name.SetSilently(hamster.Name);
        KeepName.Active = false;
        Switch.Active = Model.HasSeveralHamsters;
    }

    private void OnNameValueChanged(string name) => KeepName.Active = name.Trim().Length > 0;

    private void ChangeHamsterName()
    {
        KeepName.Active = false;
        Loop.Forget(Model.ChangeActiveHamsterName(RequestActiveProfileUuid(), Name.Value.Trim()));
    }

    private void ChangeHamster()
    {
        Actor.Figure.Cheer(0.6f);
        Loop.Forget(Model.ChangeActiveHamster(RequestActiveProfileUuid()));
    }

    private async Task Save(string name)
    {
        var child = RequestActiveProfileUuid();
        await Model.CompleteOnboarding(child);
        await Model.ChangeActiveHamsterName(child, name);
    }
}
