using System.Numerics;

namespace Zerin.Engine;

/// <summary>Tells whether a picture moves or stands still on the surface.</summary>
internal struct Rest
{
    // So many pictures in a row at one place count as rest.
    private const int StillAfter = 3;

    // Places far down a long list are only known that exactly.
    private const float Blur = 0.02f;

    private Matrix3x2 _lastPlace;
    private int _picturesLeft;

    /// <summary>
    /// To be asked once a picture. What appears for the first time counts as still, and so does what has moved by whole
    /// pixels, as lists do: it looks the same at its new place.
    /// </summary>
    public bool IsStillAt(in Matrix3x2 place)
    {
        if (_lastPlace == place || IsMovedByPixels(place))
        {
            _picturesLeft = Math.Max(0, _picturesLeft - 1);
        }
        else if (_lastPlace != default)
        {
            _picturesLeft = StillAfter;
        }

        _lastPlace = place;
        return _picturesLeft == 0;
    }

    private readonly bool IsMovedByPixels(in Matrix3x2 place) =>
        (place.M11, place.M12, place.M21, place.M22) == (_lastPlace.M11, _lastPlace.M12, _lastPlace.M21, _lastPlace.M22) &&
        IsWhole(place.M31 - _lastPlace.M31) && IsWhole(place.M32 - _lastPlace.M32);

    private static bool IsWhole(float way) => MathF.Abs(way - MathF.Round(way)) < Blur;
}
