namespace App.ZuvudAzazova.Scripts.Engine;

public enum StrokeShape
{
    VerticalUp,
    VerticalDown,
    HorizontalRight,
    HorizontalLeft,
    DiagonalUp,
    DiagonalDown,
    Dot,
    Curved,
}
