using Zerin.Engine;

namespace Zerin.UIServices.V1.Components;

/// <summary>Stands beside an animator and knows who wants to hear of its clips.</summary>
public sealed class AnimationEventListener : Component
{
    public const int Unknown = -1;

    // A number for each callback: two different ones can have the same hash.
    private readonly Dictionary<int, Action> _callbacks = [];
    private int _last;

    /// <returns>The callback's key, or <see cref="Unknown"/> when it is there already.</returns>
    public int AddCallback(Action? callback)
    {
        if (callback is null || HasCallback(callback))
        {
            return Unknown;
        }

        _callbacks.Add(++_last, callback);
        return _last;
    }

    public bool HasCallback(Action callback) => _callbacks.ContainsValue(callback);

    public int RemoveCallback(Action? callback)
    {
        var key = _callbacks.Where(known => known.Value == callback).Select(static known => known.Key).FirstOrDefault(Unknown);
        _callbacks.Remove(key);
        return key;
    }

    /// <summary>What the clips call.</summary>
    public void OnEvent(int callbackKey) => _callbacks.GetValueOrDefault(callbackKey)?.Invoke();
}
