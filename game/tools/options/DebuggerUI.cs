using System.ComponentModel;
using App.Tools.Panel;
using Zerin.Engine;

namespace App.DebugMenu;

/// <summary>How large the panel is.</summary>
[DisplayName("Panel")]
public sealed class DebuggerUI
{
    private const string StoredScale = "debugger_ui_scale";
    private const float Smallest = 1;
    private const float Largest = 5;

    [Category("Debugger UI")]
    [DisplayName("UI Scale")]
    public float UIScale { get; set => field = Math.Clamp(value, Smallest, Largest); } = Preferences.GetFloat(StoredScale, Smallest);

    public void Apply()
    {
        DebugPanel.Grow(UIScale);
        Preferences.SetFloat(StoredScale, UIScale);
    }
}
