using System.ComponentModel;
using System.Diagnostics;
using System.Runtime.InteropServices;

// What a family double-clicks on Windows. It starts the game in the folder beside it, and says what to do where that isn't there, or
// isn't whole: Windows itself would say nothing, or ask for things that help nobody.
const string Alone = "Kivo needs the folder \"game\" that lies beside it.\n\nPlease copy the whole folder onto this computer, and open Kivo there. A ZIP file has to be unpacked first.";
const string Damaged = "Some of Kivo's files are missing or damaged.\n\nPlease copy the whole folder onto this computer again.";

var folder = Path.Combine(AppContext.BaseDirectory, "game");
if (!Directory.Exists(folder))
{
    return Tell(Alone);
}

try
{
    var start = new ProcessStartInfo(Path.Combine(folder, "kivo.exe"), args) { UseShellExecute = false };
    start.Environment["DOTNET_DISABLE_GUI_ERRORS"] = "1"; // They ask to install .NET, which wouldn't help.
    using var game = Process.Start(start)!; // A new process always comes back.
    game.WaitForExit();
    return game.ExitCode != 0 && !IsWhole(folder) ? Tell(Damaged) : game.ExitCode;
}
catch (Win32Exception)
{
    return Tell(Damaged);
}

// The list has a line for each file: its size and its name. The last one is their sum.
static bool IsWhole(string folder)
{
    var list = new FileInfo(Path.Combine(folder, "files.txt"));
    return list.Exists && File.ReadLines(list.FullName).Select(static line => line.Trim().Split(' ', 2)).All(entry =>
        entry[1] == "total" || (new FileInfo(Path.Combine(folder, entry[1])) is { Exists: true } file && $"{file.Length}" == entry[0]));
}

static int Tell(string trouble)
{
    _ = MessageBox(0, trouble, "Kivo", 0);
    return 1;
}

[DllImport("user32", EntryPoint = "MessageBoxW", CharSet = CharSet.Unicode)]
static extern int MessageBox(nint owner, string text, string title, uint kind);
