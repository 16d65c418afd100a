namespace Kivo.Hearing;

/// <summary>The likeliest sounds of a recording, one after another: a quick look at what can have been said.</summary>
internal sealed class Reading(int[] sounds)
{
    /// <summary>How many there are. Hardly any are in silence, noise and humming.</summary>
    public int Count => sounds.Length;

    /// <summary>How many sounds have to be changed, left out or added until this is all that was said.</summary>
    public int ErrorsOf(int[] way) => Compare(way, isFromStart: true, isToEnd: true);

    /// <summary>The same where something else may be said before and after it.</summary>
    public int ErrorsWithin(int[] way) => Compare(way, isFromStart: false, isToEnd: false);

    /// <summary>The same where something else may be said after it.</summary>
    public int ErrorsAtStart(int[] way) => Compare(way, isFromStart: true, isToEnd: false);

    private int Compare(int[] way, bool isFromStart, bool isToEnd)
    {
        var row = new int[sounds.Length + 1];
        for (var i = 0; isFromStart && i < row.Length; i++)
        {
            row[i] = i;
        }

        foreach (var sound in way)
        {
            var corner = row[0]++;
            for (var i = 1; i < row.Length; i++)
            {
                (corner, row[i]) = (row[i], Math.Min(corner + (sounds[i - 1] == sound ? 0 : 1), Math.Min(row[i - 1], row[i]) + 1));
            }
        }

        return isToEnd ? row[^1] : row.Min();
    }
}
