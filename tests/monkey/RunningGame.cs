using System.Diagnostics;

namespace Kivo.Monkey;

/// <summary>The real game in its window. What it says goes to a file, and its faults are remembered.</summary>
internal sealed class RunningGame : IDisposable
{
    /// <summary>So begins what the game logs where nobody caught an error, and what a crash says.</summary>
    private static readonly string[] Faults = ["Exception: An error ended", "Unhandled exception", "Fatal error"];

    private readonly Process _process;
    private readonly StreamWriter _log;
    private readonly Lock _lock = new();
    private readonly List<string> _faults = [];
    private string? _lastFault;

    public RunningGame(string program, IEnumerable<string> switches, string logFile)
    {
        _log = new StreamWriter(logFile, append: true) { AutoFlush = true };
        _process = new Process { StartInfo = new(program, switches) { RedirectStandardError = true } };
        _process.ErrorDataReceived += (_, line) => Remember(line.Data ?? "");
        _process.Start();
        Note($"> start {string.Join(' ', _process.StartInfo.ArgumentList)}");
        _process.BeginErrorReadLine();
    }

    public bool HasEnded => _process.HasExited;

    /// <summary>137 when somebody killed it, 139 when it broke outside of our own code.</summary>
    public int ExitCode => _process.ExitCode;

    /// <summary>The path is there, or what was to open first.</summary>
    public bool IsReady { get; private set; }

    /// <summary>How many scenes have opened so far.</summary>
    public int Scenes { get; private set; }

    public IReadOnlyList<string> TakeFaults()
    {
        lock (_lock)
        {
            string[] faults = [.. _faults];
            _faults.Clear();
            return faults;
        }
    }

    /// <summary>As when the computer is switched off.</summary>
    public void Kill()
    {
        _process.Kill(entireProcessTree: true);
        _process.WaitForExit();
    }

    public void Note(string line)
    {
        lock (_lock)
        {
            _log.WriteLine($"{DateTime.Now:HH:mm:ss.f} {line}");
        }
    }

    public void Dispose()
    {
        if (!HasEnded)
        {
            Kill();
        }

        _process.Dispose();
        _log.Dispose();
    }

    private void Remember(string line)
    {
        Note(line);
        IsReady |= line.Contains("The learning path opened", StringComparison.Ordinal) || line.Contains("The learning path is open again", StringComparison.Ordinal) ||
            (line.EndsWith(" is open.", StringComparison.Ordinal) && !line.Contains("LearningPath", StringComparison.Ordinal));
        Scenes += line.EndsWith(" is open.", StringComparison.Ordinal) ? 1 : 0;

        // The line after an error names its kind. Where a request has failed, the player is told and can begin again.
        if (_lastFault is not null && !line.StartsWith("Kivo.Api.", StringComparison.Ordinal))
        {
            lock (_lock)
            {
                _faults.Add(_lastFault);
            }
        }

        _lastFault = Faults.Any(fault => line.StartsWith(fault, StringComparison.Ordinal)) ? line : null;
    }
}
