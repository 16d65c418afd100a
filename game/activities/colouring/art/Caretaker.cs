namespace App.ArtActivities.Scripts;

/// <summary>Keeps the last states of the picture, as many as the memory allows.</summary>
public sealed class Caretaker(Originator originator, int maxActions)
{
    private const float MegaBytesOfMemory = 15;
    private const float BytesAPixel = 5;
    private const float BytesAMegaByte = 1024 * 1024;

    private readonly List<Memento> _mementoes = [];

    /// <summary>At least one step can always be taken back, however large the picture is.</summary>
    public static int BudgetFor(int pixelCount) => Math.Max(1, (int)(MegaBytesOfMemory / (pixelCount * BytesAPixel / BytesAMegaByte)));

    public int AmountOfActions() => _mementoes.Count;

    public void Snapshot(bool isBegun)
    {
        _mementoes.Add(originator.Save(isBegun));
        if (_mementoes.Count > maxActions)
        {
            _mementoes.RemoveAt(0);
        }
    }

    /// <returns>Whether the picture had been begun then; null when there is nothing to take back.</returns>
    public bool? Undo()
    {
        if (_mementoes is not [.., var last])
        {
            return null;
        }

        _mementoes.RemoveAt(_mementoes.Count - 1);
        originator.Restore(last);
        return last.IsBegun;
    }

    public void EraseHistory() => _mementoes.Clear();
}
