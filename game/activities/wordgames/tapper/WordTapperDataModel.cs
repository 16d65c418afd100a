using Zerin.Engine;

namespace App.WordTapper.Scripts.Core;

/// <summary>Which word is asked for, what comes next, and how it went. Knows neither pictures nor sounds.</summary>
public sealed class WordTapperDataModel
{
    // The layouts were made for a wider field.
    private const float HoleSpread = 0.9f;

    private readonly LpWordTapper.GetWordTapperContentResponse _content;
    private readonly Dictionary<(int Round, int Phase), bool> _answers = [];

    public WordTapperDataModel(LpWordTapper.GetWordTapperContentResponse content)
    {
        _content = content;
        foreach (var (round, phases) in content.Game.Rounds.Select(static round => round.Phases).Index())
        {
            foreach (var (phase, _) in phases.Index())
            {
                _answers.Add((round, phase), false);
            }
        }

        foreach (var hole in content.Environment.HolesPositions.SelectMany(static layout => layout.Positions))
        {
            hole.XPosition *= HoleSpread;
        }
    }

    public int Round { get; private set; }

    public int Phase { get; private set; }

    public int SelectedHoleLayout { get; private set; }

    /// <summary>Moles that were tapped since the word was first asked for.</summary>
    public int CurrentWordAttempts { get; private set; }

    /// <summary>The last word was caught, or had its only try.</summary>
    public bool FinishedGame { get; private set; }

    /// <summary>Whether a word was caught, in the order in which they are asked for.</summary>
    public IEnumerable<bool> PlayerAnswers => _answers.Values;

    public int TotalPhases => _answers.Count;

    public int TotalRounds => _content.Game.Rounds.Count;

    /// <summary>One for each phase, so that a word can be there twice.</summary>
    public IEnumerable<LpActivityV2.Word> AllCorrectWords => Phases.Select(static phase => phase.CorrectWord);

    public IEnumerable<LpActivityV2.Word> AllWords => Phases.SelectMany(static phase => phase.IncorrectWords.Prepend(phase.CorrectWord));

    public LpWordTapper.Phase CurrentPhase => _content.Game.Rounds[Round].Phases[Phase];

    public LpActivityV2.Word CurrentCorrectWord => CurrentPhase.CorrectWord;

    public int SecondsSignIsVisible => _content.Game.Rounds[Round].SecondsVisible;

    public LpWordTapper.HolePositions SelectedHoleLayoutData => _content.Environment.HolesPositions[SelectedHoleLayout];

    /// <summary>The hard way to play: a word has one try.</summary>
    public bool IsBossMode => _content.ActivityScoring.GameMode == LpActivityV2.GameMode.Boss;

    /// <summary>Share of the words that were caught.</summary>
    public float Score => PlayerAnswers.Count(static isRight => isRight) / (float)TotalPhases;

    private IEnumerable<LpWordTapper.Phase> Phases => _content.Game.Rounds.SelectMany(static round => round.Phases);

    /// <summary>A word that was missed once can still be caught; one that was caught stays so.</summary>
    public bool PlayerChoseAnswer(string picture)
    {
        CurrentWordAttempts++;
        var isRight = picture == CurrentCorrectWord.Image;
        _answers[(Round, Phase)] |= isRight;
        FinishedGame |= (isRight || IsBossMode) && (Round, Phase) == _answers.Keys.Last();
        return isRight;
    }

    public void StartNextRoundOrPhase()
    {
        CurrentWordAttempts = 0;
        if (Phase + 1 < _content.Game.Rounds[Round].Phases.Count)
        {
            Phase++;
        }
        else if (Round + 1 < TotalRounds)
        {
            (Round, Phase) = (Round + 1, 0);
        }
        else
        {
            FinishedGame = true;
        }
    }

    /// <summary>Asks for one word once more.</summary>
    /// <param name="number">Its place in <see cref="AllCorrectWords"/>.</param>
    public void ReturnTo(int number)
    {
        (Round, Phase) = _answers.Keys.ElementAt(number);
        CurrentWordAttempts = 0;
    }

    /// <summary>Chooses another one, where there is another one.</summary>
    public void ChangeHoleLayout()
    {
        var others = _content.Environment.HolesPositions.Count - 1;
        if (others > 0)
        {
            SelectedHoleLayout = (SelectedHoleLayout + Dice.IntInclusive(1, others)) % (others + 1);
        }
    }
}
