using System.Numerics;
using System.Text;
using App.UI.Kit;
using Zerin.Engine;

namespace App.ActivityValidation.Scripts;

/// <summary>The lines of a run, which also stand in the log.</summary>
public sealed class OutputPanel : Component
{
    private readonly StringBuilder _builder = new();

    public required Text Field { get; init; }

    public required ScrollView Scroll { get; init; }

    public void Clear()
    {
        _builder.Clear();
        Field.Words = "";
    }

    public void CopyToClipboard() => Application.CopyText(_builder.ToString());

    /// <summary>What went wrong stands in the last lines.</summary>
    public async Task ShowEnd(CancellationToken ct)
    {
        await Loop.NextFrame(ct); // They are laid out by then.
        Scroll.NormalisedPosition = Vector2.Zero;
    }

    public void Log(string line)
    {
        Zerin.Engine.Log.Info(line);
        _builder.Append(line).Append('\n');
        Field.Words = _builder.ToString();
    }
}
