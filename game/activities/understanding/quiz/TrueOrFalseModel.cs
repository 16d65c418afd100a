using App.Activities.Understanding;

namespace App.TrueOrFalse.Scripts.Core;

/// <summary>The cards of the quiz and how they were answered. Knows neither pictures nor films.</summary>
internal sealed class TrueOrFalseModel(LpQuizShow.GetQuizShowContentResponse content)
{
    private readonly bool[] _answeredCorrectly = new bool[content.Game.Rounds.Count];

    // Since this card lies on top.
    private int _mistakes;

    public IReadOnlyList<LpQuizShow.Round> Cards => content.Game.Rounds;

    public int CardIndex { get; private set; }

    public LpQuizShow.Round Card => Cards[CardIndex];

    /// <summary>With a clock that can be seen. Every card is asked once, however it is answered.</summary>
    public bool IsBoss { get; } = content.ActivityScoring?.GameMode != LpActivityV2.GameMode.Normal;

    /// <summary>The only answer that is left for a child that always says yes, or always no. Null while it can choose.</summary>
    public bool? Help => _mistakes < MeaningModel.MistakesBeforeHelp ? null : Card.IsCorrect;

    /// <summary>The last card has its answer. It stays so, whatever is played again.</summary>
    public bool GameCompleted { get; private set; }

    /// <summary>A card counts once, however often it is answered right.</summary>
    public int CorrectAnswers => _answeredCorrectly.Count(static isRight => isRight);

    public IReadOnlyList<bool> RoundAnsweredCorrectly => _answeredCorrectly;

    public float Score => CorrectAnswers / (float)Cards.Count;

    /// <param name="answer">Null when the time has run out.</param>
    public bool CheckAnswer(bool? answer)
    {
        var isRight = answer == Card.IsCorrect;
        _answeredCorrectly[CardIndex] |= isRight;
        _mistakes += isRight ? 0 : 1;
        GameCompleted |= CardIndex + 1 == Cards.Count && (isRight || IsBoss);
        return isRight;
    }

    /// <returns>False when there is none.</returns>
    public bool GoToNextCard()
    {
        _mistakes = 0;
        CardIndex += GameCompleted ? 0 : 1;
        return !GameCompleted;
    }

    public void ReplayCard(int index) => CardIndex = index;
}
