namespace Kivo.Server;

/// <summary>
/// Faults that a test orders for calls to come: a slow service, a refusal, an outage, a lost reply.
/// Safe to change while the service runs.
/// </summary>
public sealed class Troubles
{
    private readonly Lock _lock = new();
    private readonly List<Trouble> _ordered = [];

    public void Add(Trouble trouble)
    {
        lock (_lock)
        {
            _ordered.Add(trouble);
        }
    }

    public void Clear()
    {
        lock (_lock)
        {
            _ordered.Clear();
        }
    }

    internal Trouble? Next(string path)
    {
        lock (_lock)
        {
            var index = _ordered.FindIndex(trouble => path.Contains(trouble.At, StringComparison.Ordinal));
            if (index < 0)
            {
                return null;
            }

            var trouble = _ordered[index];
            if (trouble.Times == 1)
            {
                _ordered.RemoveAt(index);
            }
            else
            {
                _ordered[index] = trouble with { Times = trouble.Times - 1 };
            }

            return trouble;
        }
    }
}
