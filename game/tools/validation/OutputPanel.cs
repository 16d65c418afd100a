using System.Text;
using App.UI.Kit;
using Zerin.Engine;

namespace App.ActivityValidation.Scripts;

/// <summary>The lines of a run, which also stand in the log.</summary>
public sealed class OutputPanel : Component
{
    private readonly StringBuilder _builder = new();

    public required Text Field { get; init; }

    public void Clear()
    {
        _builder.Clear();
        Field.Words = "";
    }

    public void CopyToClipboard() => Application.CopyText(_builder.ToString());

    public void Log(string line)
    {
        Zerin.Engine.Log.Info(line);
        _builder.Append(line).Append('\n');
        Field.Words = _builder.ToString();
    }
}
