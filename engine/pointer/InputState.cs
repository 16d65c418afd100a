using System.Numerics;

namespace Zerin.Engine;

/// <summary>What the player did, as plain facts. A window or a test adds them between two steps.</summary>
public sealed class InputState
{
    private readonly Queue<Action> _later = new();

    public Vector2 Position { get; private set; }
    public bool WentDown { get; private set; }
    public bool IsHeld { get; private set; }
    public bool WentUp { get; private set; }

    /// <summary>Turns of the wheel in this step.</summary>
    public Vector2 Wheel { get; private set; }

    /// <summary>Text typed in this step.</summary>
    public string Typed { get; private set; } = "";
    public HashSet<Key> KeysDown { get; } = [];
    public HashSet<Key> KeysHeld { get; } = [];

    public void AddMove(Vector2 position) => _later.Enqueue(() => Position = position);

    public void AddPress(Vector2 position) => throw new NotImplementedException();

    public void AddRelease(Vector2 position) => throw new NotImplementedException();

    public void AddWheel(Vector2 turns) => throw new NotImplementedException();

    public void AddText(string text) => throw new NotImplementedException();

    public void AddKey(Key key, bool isDown) => throw new NotImplementedException();

    public void AddFocus(bool hasFocus) => Game.Current.Life.Focus(hasFocus);

    internal void BeginStep()
    {
        (WentDown, WentUp, Wheel, Typed) = (false, false, default, "");
        KeysDown.Clear();
        while (_later.TryDequeue(out var next))
        {
            next();
        }
    }
}
