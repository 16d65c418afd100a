using Zerin.Engine;
using Zerin.State;

namespace App.PaintBy.Scripts;

public sealed class PaintByModel(PaintByData state) : Model<PaintByData>(state)
{
    // As in the other games, a first mistake takes nothing away.
    private const int MistakesBeforeHelp = 2;

    private readonly HashSet<int> _closed = [];

    // Both since something was painted.
    private readonly HashSet<PaintPiece> _passedOver = [];
    private int _mistakes;

    // The child's own, whatever colour help has put on the brush.
    private int _chosenColorKey;

    public event Action<PaintPiece>? PiecePainted;

    public int TotalPieces => State.PaintPieces.Count;

    public int CurrentlyPaintedPieces => State.PaintPieces.Count(static piece => piece.HasChanged);

    /// <summary>A picture that has not been laid out yet is never complete.</summary>
    public bool IsAllPainted => TotalPieces > 0 && CurrentlyPaintedPieces == TotalPieces;

    public bool IsReplay => State.IsReplay;

    public int CurrentColorKey => State.CurrentColorKey;

    /// <summary>What a child could paint next: something of the chosen colour first.</summary>
    public PaintPiece? NextPiece => State.PaintPieces.Where(static piece => !piece.HasChanged).OrderBy(piece => piece.IsCorrectColor(CurrentColorKey) ? 0 : 1).FirstOrDefault();

    /// <summary>What the child has been told to paint.</summary>
    public PaintPiece? Asked { get; set; }

    public bool IsOpen(int colorKey) => !_closed.Contains(colorKey);

    public void AddPaintPiece(PaintPiece piece) => State.PaintPieces.Add(piece);

    public void SetColors(IReadOnlyList<LpPaintBy.Color> colors) => State.Colors = colors;

    public LpPaintBy.Color GetColorByKey(int colorKey) => State.Colors[colorKey];

    public void SetActiveColor(int colorKey, Colour color)
    {
        (State.CurrentColor, State.CurrentColorKey, _chosenColorKey) = (color, colorKey, colorKey);
        NotifyListeners();
    }

    /// <summary>After help, the child has the colour again that it took itself: it may have been right all the time.</summary>
    public void LiftBrush()
    {
        if (CurrentColorKey != _chosenColorKey && IsOpen(_chosenColorKey))
        {
            FillBrush(_chosenColorKey);
        }
    }

    /// <summary>
    /// What is asked for, if the brush has its colour and has only touched another thing. Once for each of them: who comes back to
    /// it wants to paint this one.
    /// </summary>
    public PaintPiece? PassOver(PaintPiece touched) =>
        Asked is { HasChanged: false } asked && asked != touched && asked.IsCorrectColor(CurrentColorKey) && _passedOver.Add(touched) ? asked : null;

    /// <summary>The child has only missed the right thing. With the pot closed, it couldn't paint it any more.</summary>
    public void Reopen(PaintPiece touched)
    {
        _closed.Remove(touched.Piece.ColorKey);
        FillBrush(touched.Piece.ColorKey);
    }

    /// <summary>
    /// Whoever always takes the same colour comes to an end, too: soon its pot is closed until something is painted, and the brush
    /// goes on with another one.
    /// </summary>
    public void CountMistake()
    {
        if (++_mistakes < MistakesBeforeHelp)
        {
            return;
        }

        _closed.Add(CurrentColorKey);

        // What is asked for is still to be found out.
        var others = State.PaintPieces.Where(piece => !piece.HasChanged && IsOpen(piece.Piece.ColorKey));
        FillBrush(others.OrderBy(piece => piece.Piece.ColorKey == Asked?.Piece.ColorKey).First().Piece.ColorKey);
    }

    public void ChangedColor(PaintPiece painted)
    {
        Forgive();
        _closed.RemoveWhere(key => State.PaintPieces.Exists(piece => !piece.HasChanged && piece.IsCorrectColor(key)));
        NotifyListeners();
        PiecePainted?.Invoke(painted);
    }

    public void FinishGame()
    {
        State.GameComplete = true;
        NotifyListeners();
    }

    public void Reset()
    {
        State.PaintPieces.ForEach(static piece => piece.ResetPiece());
        Forgive();
        _closed.Clear();
        (State.GameComplete, State.IsReplay) = (false, true);
        NotifyListeners();
    }

    private void Forgive()
    {
        _mistakes = 0;
        _passedOver.Clear();
    }

    private void FillBrush(int colorKey)
    {
        (State.CurrentColor, State.CurrentColorKey) = (ColorButton.GetColor(GetColorByKey(colorKey)), colorKey);
        NotifyListeners();
    }
}
