using Zerin.Engine;

namespace Zerin.UIServices.V1.Components;

/// <summary>Stands beside an animator and knows who wants to hear of its clips.</summary>
public sealed class AnimationEventListener : Component
{
    public const int Unknown = -1;

    private readonly Dictionary<int, Action> _callbacks = [];

    /// <returns>The callback's key, or <see cref="Unknown"/> when it is there already.</returns>
    public int AddCallback(Action? callback) => callback is not null && _callbacks.TryAdd(callback.GetHashCode(), callback) ? callback.GetHashCode() : Unknown;

    public bool HasCallback(Action callback) => _callbacks.ContainsKey(callback.GetHashCode());

    public int RemoveCallback(Action? callback) => callback is not null && _callbacks.Remove(callback.GetHashCode()) ? callback.GetHashCode() : Unknown;

    /// <summary>What the clips call.</summary>
    public void OnEvent(int callbackKey) => _callbacks.GetValueOrDefault(callbackKey)?.Invoke();
}
