using App.Hamster.Engine;
using App.Hamster.Scripts.Core;
using App.UI.Audio;
using App.UI.Buttons;
using App.UI.Kit;
using Zerin.Engine;

namespace App.Hamster.Scripts.Engine;

/// <summary>One maze after another: the child lays pipes, the hamster runs, and the next one waits.</summary>
internal sealed class HamsterUiController : Component
{
    private const string Help = "voice_hamster_help";

    private const float ReminderSeconds = 25;

    private readonly FlowGuard _changes = new();
    private readonly FlowGuard _naming = new();
    private bool _isSolved;
    private bool _isSkipped;
    private string _oldName = "";
    private TapMe? _hint;

    public event Action? MazeSkipped;

    public required HamsterPuzzleModel Model { get; init; }

    public required HamsterActor Actor { get; init; }

    public required PipeHand Hand { get; init; }

    public required RoundButton Skip { get; init; }

    public required RoundButton Switch { get; init; }

    /// <summary>On that button: who lives here now.</summary>
    public required HamsterFigure Avatar { get; init; }

    public required TextField Name { get; init; }

    public required RoundButton KeepName { get; init; }

    /// <summary>The child for whom the service keeps the hamsters.</summary>
    public required Func<string> RequestActiveProfileUuid { get; init; }

    private PsHamster.Color Color => Actor.Figure.Color;

    /// <summary>The hamster that is known already. Where the service can't tell, nobody types a name that would be lost.</summary>
    public void Greet(PsHamster.HamsterInfo? hamster)
    {
        Switch.Active = Name.Node.Active = false;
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
            var name = await HamsterNaming.Ask(hamster, ct);
            Loop.Forget(Save(name));
        }

        var reminder = Node.Add(new Reminder { Seconds = ReminderSeconds, Say = () => Loop.Forget(Narrator.Say(Help, Token)), IsBusy = () => Popup.IsAnyOpen || !Hand.IsEnabled });
        Name.Changed += _ => reminder.Restart(); // A name has many letters.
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
        Model.HamsterNameUpdated += SetDisplayName;
        Skip.Clicked += OnPressReset;
        Switch.Clicked += ChangeHamster;
        Name.Changed += OnNameValueChanged;
        Name.Ended += KeepTypedName;
        KeepName.Clicked += ChangeHamsterName;
        KeepName.Active = false;
        Actor.SetPosition(Model.HamsterPosition);
    }

    protected override void OnDestroy()
    {
        KeepName.Clicked -= ChangeHamsterName;
        Name.Ended -= KeepTypedName;
        Name.Changed -= OnNameValueChanged;
        Switch.Clicked -= ChangeHamster;
        Skip.Clicked -= OnPressReset;
        Model.HamsterNameUpdated -= SetDisplayName;
        Model.HamsterActivated -= UpdateHamster;
        Model.PuzzleSolved -= OnMapCompleted;
    }

    private async Task PlayMaze(CancellationToken ct)
    {
        (_isSolved, _isSkipped) = (false, false);
        using var maze = CancellationTokenSource.CreateLinkedTokenSource(ct);
        var walk = new HamsterNavigator(Model, Actor).FindFood(maze.Token);
        Loop.Forget(walk);
        Hand.IsEnabled = true;
        await Loop.Until(() => _isSolved || _isSkipped, ct);
        Hand.IsEnabled = false;
        if (_isSkipped)
        {
            await maze.CancelAsync();
            return;
        }

        Skip.Interactable = false;
        Loop.Forget(Model.CompleteMaze(RequestActiveProfileUuid())); // Now, as the child may leave before the hamster has eaten.
        UiSounds.Play("sound_star_2");
        await walk;
        Actor.Figure.Cheer(1);
        UiSounds.Play("sound_pet_munch");
        await Loop.Seconds(1, ct);
        var wantsNext = await HamsterVictoryScreen.Show(Color, ct);
        Skip.Interactable = true;
        if (!wantsNext)
        {
            await WaitForNext(ct);
        }
    }

    /// <summary>The child looks at what it has built, and the hamster is still glad about a touch.</summary>
    private async Task WaitForNext(CancellationToken ct)
    {
        (Skip.Icon, Skip.Tone) = (Icon.Next, Tone.Go);
        _hint ??= Skip.Add(new TapMe());
        _hint.Enabled = true;
        await Loop.Until(() => _isSkipped, ct);
        _hint.Enabled = false;
        (Skip.Icon, Skip.Tone) = (Icon.Replay, Tone.Sky);
    }

    private void OnMapCompleted() => _isSolved = true;

    private void OnPressReset() => Loop.Forget(AskToSkip(Token));

    private async Task AskToSkip(CancellationToken ct)
    {
        if (_isSolved)
        {
            _isSkipped = true; // The button is only free again when the hamster has eaten.
            return;
        }

        var hasPipes = Model.HamsterBoard.PlayedPieces.Any(static piece => !piece.Locked);
        if (!Popup.IsAnyOpen && (!hasPipes || await NextMazeQuestion.Ask(Model.HamsterBoard, ct)) && !_isSolved)
        {
            MazeSkipped?.Invoke();
            _isSkipped = true;
        }
    }

    private void UpdateHamster(PsHamster.HamsterInfo hamster)
    {
        Actor.Figure.Color = Avatar.Color = hamster.Color;
        SetDisplayName(hamster.Name);
        Name.Node.Active = true;
        Switch.Active = Model.HasSeveralHamsters;
    }

    private void SetDisplayName(string name)
    {
        _oldName = name;
        Name.SetSilently(name);
        KeepName.Active = false;
    }

    private void OnNameValueChanged(string name) => KeepName.Active = name.Trim() is { Length: > 0 } wanted && wanted != _oldName;

    /// <summary>Also with Enter, or by going on with something else.</summary>
    private void KeepTypedName(string name)
    {
        if (KeepName.Active)
        {
            ChangeHamsterName();
        }
    }

    private void ChangeHamsterName() => Loop.Forget(_naming.Run(() => Model.ChangeActiveHamsterName(RequestActiveProfileUuid(), Name.Value.Trim())));

    private void ChangeHamster() => Loop.Forget(_changes.Run(async () =>
    {
        await Model.ChangeActiveHamster(RequestActiveProfileUuid());
        Actor.Figure.Cheer(0.6f);
    }));

    private async Task Save(string name)
    {
        var child = RequestActiveProfileUuid();
        await Model.CompleteOnboarding(child);
        await Model.ChangeActiveHamsterName(child, name);
    }
}
