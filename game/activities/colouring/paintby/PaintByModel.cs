using Zerin.Engine;
using Zerin.State;

namespace App.PaintBy.Scripts;

public sealed class PaintByModel(PaintByData state) : Model<PaintByData>(state)
{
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

    public void AddPaintPiece(PaintPiece piece) => State.PaintPieces.Add(piece);

    public void SetColors(IReadOnlyList<LpPaintBy.Color> colors) => State.Colors = colors;

    public LpPaintBy.Color GetColorByKey(int colorKey) => State.Colors[colorKey];

    public void SetActiveColor(int colorKey, Colour color)
    {
        (State.CurrentColor, State.CurrentColorKey) = (color, colorKey);
        NotifyListeners();
    }

    public void ChangedColor(PaintPiece painted)
    {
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
        (State.GameComplete, State.IsReplay) = (false, true);
        NotifyListeners();
    }
}
