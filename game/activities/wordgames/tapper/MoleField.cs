using App.Services.Content;
using App.UI.Kit;
using App.WordTapper.Scripts.Game;
using Zerin.Engine;

namespace App.Activities.WordGames.Tapper;

/// <summary>All holes with their moles: gives out the signs, lets the moles play, and tells which one was caught.</summary>
internal sealed class MoleField : UiNode
{
    private const float HideSeconds = 0.22f;
    private const float MoveSeconds = 1;
    private const float LongestPause = 3;
    private const float ShortestPause = 0.1f;

    private readonly LoadedAssets _assets;
    private readonly List<WordTapperHoleView> _holes;
    private TaskCompletionSource<WordTapperMoleView>? _catch;
    private bool _isDancing;

    public MoleField(string skin, string place, LpWordTapper.HolePositions layout, LoadedAssets assets) : base("Field")
    {
        _assets = assets;
        _holes = [.. layout.Positions.Select(_ => new WordTapperHoleView(skin, place, assets))];
        foreach (var hole in _holes)
        {
            hole.Mole.OnTap += Touch;
            Children.Add(hole);
        }

        Lay(layout);
    }

    /// <summary>A mole can be caught now.</summary>
    public bool IsOpen => _catch is { Task.IsCompleted: false };

    private IEnumerable<WordTapperMoleView> Moles => _holes.Select(static hole => hole.Mole);

    private IEnumerable<WordTapperMoleView> Players => Moles.Where(static mole => mole.ShowThisPhase);

    /// <summary>The wrong words in their order from a random one on, as often as there are moles; and somewhere the right one.</summary>
    public void Deal(string right, IReadOnlyList<string> wrong)
    {
        var first = wrong.Count > 0 ? Dice.Int(0, wrong.Count) : 0;
        foreach (var (number, mole) in Moles.Index())
        {
            mole.ShowThisPhase = wrong.Count > 0;
            if (mole.ShowThisPhase)
            {
                Give(mole, wrong[(first + number) % wrong.Count]);
            }
        }

        var lucky = _holes[Dice.Int(0, _holes.Count)].Mole;
        Give(lucky, right);
        lucky.ShowThisPhase = true;
    }

    /// <summary>Ends when a child touches a mole that is out.</summary>
    /// <param name="only">The word of the one mole that plays; null for all.</param>
    /// <param name="staySeconds">How long one stays up.</param>
    /// <param name="ct">Ends with the game.</param>
    public Task<WordTapperMoleView> Catch(string? only, float staySeconds, CancellationToken ct)
    {
        foreach (var mole in Players.Where(mole => only is null || mole.Word == only))
        {
            mole.Play(only is null ? Dice.Float(ShortestPause, LongestPause) : ShortestPause, staySeconds * Dice.Float(0.95f, 1.05f));
        }

        _catch = new();
        return _catch.Task.WaitAsync(ct);
    }

    /// <summary>Stars fly around the mole that was caught.</summary>
    public void Celebrate(WordTapperMoleView mole)
    {
        mole.BeCaught();
        _holes.First(hole => hole.Mole == mole).Children.Add(Sparks.Stars(new(0, 230)));
    }

    public void Clear(WordTapperMoleView except)
    {
        foreach (var mole in Moles.Where(mole => mole != except))
        {
            mole.Flee();
        }
    }

    /// <summary>The mole with this word comes out once.</summary>
    public void Show(string word, float staySeconds) => Players.First(mole => mole.Word == word).Play(0, staySeconds, again: false);

    public void Dance()
    {
        _isDancing = true;
        foreach (var (number, mole) in Moles.Index())
        {
            mole.Dance(number * Motion.BetweenPopIns * 2);
        }
    }

    public void Hide()
    {
        _isDancing = false;
        foreach (var mole in Moles)
        {
            mole.Duck();
        }
    }

    /// <summary>The holes close and open elsewhere.</summary>
    public async Task MoveTo(LpWordTapper.HolePositions layout, CancellationToken ct)
    {
        foreach (var hole in _holes)
        {
            hole.ScaleTo(0, HideSeconds).Eased(Ease.QuadIn);
        }

        await Loop.Seconds(HideSeconds + 0.05, ct);
        Lay(layout);
        foreach (var (number, hole) in _holes.Index())
        {
            hole.PopIn(number * Motion.BetweenPopIns);
        }

        await Loop.Seconds(MoveSeconds - HideSeconds, ct);
    }

    private void Lay(LpWordTapper.HolePositions layout)
    {
        foreach (var (hole, place) in _holes.Zip(layout.Positions))
        {
            hole.Settle(place);
        }

        // Who stands further down stands before the others.
        foreach (var (number, hole) in _holes.OrderByDescending(static hole => hole.At.Y).Index())
        {
            hole.SiblingIndex = number;
        }
    }

    private void Give(WordTapperMoleView mole, string word) => mole.SetWord(word, _assets.Get<Sprite>(word));

    private void Touch(WordTapperMoleView mole)
    {
        if (IsOpen)
        {
            _catch!.SetResult(mole); // It is open.
        }
        else if (_isDancing)
        {
            mole.Tickle();
        }
    }
}
