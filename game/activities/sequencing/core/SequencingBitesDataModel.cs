using Zerin.State;

namespace App.SequencingBites.Scripts.Core;

/// <summary>One game at the food machine: its rounds, what lies in the slots, and how it went. Only a change of the game's state is told.</summary>
public sealed class SequencingBitesDataModel(LpSequencingBites.GetSequencingBitesContentResponse payload) : Model<SequencingBitesData>(new SequencingBitesData
{
    Payload = payload,
    RoundResults = new int[payload.Game.Rounds.Count],
    PetLabel = payload.Game.Pet.Label,
    PetColor = payload.Game.Pet.ColorOptions[0],
})
{
    private const int RightAnswer = 2;

    public IReadOnlyList<LpSequencingBites.Round> Rounds => State.Payload.Game.Rounds;

    public LpSequencingBites.TutorialRound TutorialRound => State.Payload.Game.Tutorial;

    public LpSequencingBites.SequencingBitesType BitesType => State.Payload.Game.Type;

    public string InstructionAudioAddress => State.Payload.Game.Instructions.Audio;

    public IReadOnlyList<int> RoundResults => State.RoundResults;

    public int CurrentRound => State.CurrentRound;

    public int CurrentFeedbackRound => State.CurrentFeedbackRound;

    public SequencingBitesGameState CurrentGameState => State.CurrentGameState;

    public string PetLabel => State.PetLabel;

    public string PetColor => State.PetColor;

    /// <summary>Elsewhere tiles are only read.</summary>
    public bool HasTileAudio => BitesType is LpSequencingBites.SequencingBitesType.Mixed or LpSequencingBites.SequencingBitesType.Sound;

    public bool IsInTutorial => CurrentRound < 0;

    public bool IsLastRound => CurrentRound + 1 >= Rounds.Count;

    public bool IsGameFinished => State.IsGameFinished;

    public IReadOnlyList<LpSequencingBites.Tile?> CurrentSlottedTiles => State.CurrentSlotsResult;

    public bool IsAllSlotsFilled => Array.TrueForAll(State.CurrentSlotsResult, static tile => tile is not null);

    /// <summary>From 0 to 1.</summary>
    public float Score => State.RoundResults.Sum() / (float)(RightAnswer * Rounds.Count);

    /// <summary>Half a star goes to the even neighbour.</summary>
    public int Stars => (int)MathF.Round(Score * 3);

    /// <summary>Of the round that is played.</summary>
    public IReadOnlyList<string> Answer => GetRoundAnswer(CurrentRound);

    public bool IsAnswerCorrect => State.CurrentSlotsResult.Select((tile, slot) => tile is not null && Fits(tile, slot)).All(static fits => fits);

    private LpSequencingBites.Feedback Feedback => IsInTutorial ? TutorialRound.Feedback : Rounds[CurrentRound].Feedback;

    public IReadOnlyList<string> GetRoundAnswer(int round) => round < 0 ? TutorialRound.CorrectAnswer : Rounds[round].CorrectAnswer;

    public LpActivityV2.Word GetTarget(int round) => round < 0 ? TutorialRound.Target : Rounds[round].Target;

    /// <summary>The tiles of the round as it is played now.</summary>
    public IReadOnlyList<LpSequencingBites.Tile> GetTiles() =>
        CurrentFeedbackRound >= 0 ? Feedback.Incorrect[CurrentFeedbackRound].Tiles : IsInTutorial ? TutorialRound.Tiles : Rounds[CurrentRound].Tiles;

    /// <summary>What helps after this many wrong answers; null when the round is over then.</summary>
    public LpSequencingBites.FeedbackRound? GetFeedbackRound(int feedbackRound) => Feedback.Incorrect.ElementAtOrDefault(feedbackRound);

    public LpSequencingBites.FeedbackRound GetCorrectFeedback() => Feedback.Correct;

    /// <summary>Whether a tile is right in this slot: "the" also where the sentence begins with "The".</summary>
    public bool Fits(LpSequencingBites.Tile tile, int slot) => LpSequencingBites.Tile.AsRead(tile.Text) == LpSequencingBites.Tile.AsRead(Answer[slot]);

    public void StartRound(int round, int feedbackRound)
    {
        (State.CurrentRound, State.CurrentFeedbackRound) = (round, feedbackRound);
        State.CurrentSlotsResult = new LpSequencingBites.Tile?[GetRoundAnswer(round).Count];
        UpdateGameState(SequencingBitesGameState.PlayingTargetWord);
    }

    public void UpdateGameState(SequencingBitesGameState gameState)
    {
        State.CurrentGameState = gameState;
        NotifyListeners();
    }

    public void UpdateTargetSlotResult(int slotNumber, LpSequencingBites.Tile? tile) => State.CurrentSlotsResult[slotNumber] = tile;

    /// <summary>A round stays right.</summary>
    public void CountAnswer(bool isRight)
    {
        if (IsInTutorial)
        {
            return;
        }

        if (isRight)
        {
            State.RoundResults[CurrentRound] = RightAnswer;
        }

        State.IsGameFinished |= IsLastRound && (isRight || GetFeedbackRound(CurrentFeedbackRound + 1) is not { ReplayRound: true });
    }

    public void UpdatePetInfo(string petLabel, string petColor) => (State.PetLabel, State.PetColor) = (petLabel, petColor);
}
