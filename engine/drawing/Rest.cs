using System.Numerics;

namespace Zerin.Engine;

/// <summary>Tells whether a picture moves or stands still on the surface.</summary>
internal struct Rest
{
    // So many pictures in a row at one place count as rest.
    private const int StillAfter = 3;

    private Matrix3x2 _lastPlace;
    private int _picturesLeft;

    /// <summary>To be asked once a picture. What appears for the first time counts as still.</summary>
    public bool IsStillAt(in Matrix3x2 place)
    {
        if (_lastPlace == place)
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
}
