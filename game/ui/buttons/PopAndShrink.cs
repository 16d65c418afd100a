using App.UI.Kit;
using Zerin.Engine;

namespace App.UI.Scripts;

/// <summary>A button that gives way under the finger and clicks.</summary>
public abstract class PopAndShrink : Component
{
    private const float ScaleUp = 1.05f;
    private const float ScaleDown = 0.95f;
    private const float ScaleDuration = 0.35f;

    private Action? _onTap;
    private System.Numerics.Vector2 _originalScale = System.Numerics.Vector2.One;

    /// <summary>Empty where something else answers the finger.</summary>
    public string Sound { get; init; } = "";

    public ScaleType ScaleType { get; init; }

    public void AddListener(Action action) => _onTap += action;

    public void RemoveListener(Action action) => _onTap -= action;

    public void RemoveAllListeners() => _onTap = null;

    public void OnDown()
    {
        Node.ScaleTo(_originalScale * (ScaleType == ScaleType.Up ? ScaleUp : ScaleDown), ScaleDuration);
        UiSounds.Play(Sound);
    }

    public void OnUp() => Node.ScaleTo(_originalScale, ScaleDuration);

    /// <summary>Calls the listeners.</summary>
    public void OnRelease() => _onTap?.Invoke();

    protected override void OnStart()
    {
        _originalScale = Node.Scale;
        UiSounds.Prepare(Sound);
    }
}
