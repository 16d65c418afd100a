using System.ComponentModel;
using System.Diagnostics;
using System.Runtime.InteropServices;

// What a family double-clicks on Windows. It starts the game in the folder beside it, and says what to do where that isn't there, or
// isn't whole: Windows itself would say nothing, or ask for things that help nobody, and half a game may hang in an empty window.
const string Alone = "Kivo needs the folder \"game\" that lies beside it.\n\n" +
    "Please copy the whole folder onto this computer, and open Kivo there. A ZIP file has to be unpacked first.";
const string Damaged = "Some of Kivo's files are missing or damaged.\n\nPlease copy the folder again, with everything in it.";
const string Lessons = "./pack/";

var folder = Path.Combine(AppContext.BaseDirectory, "game");
if (!Directory.Exists(folder))
{
    return Tell(Alone);
}

try
{
    using var game = Start(folder, args);
    var damaged = FindDamage(folder); // In a moment: the game has no window yet.
    if (damaged.Length == 0)
    {
        game.WaitForExit();
        return game.ExitCode;
    }

    game.Kill();
    _ = Tell(Damaged);
    if (damaged.Any(static file => !file.StartsWith(Lessons, StringComparison.Ordinal)))
    {
        return 1;
    }

    // Until then, the child can play the lessons that are there.
    using var rest = Start(folder, args);
    rest.WaitForExit();
    return rest.ExitCode;
}
catch (Win32Exception)
{
    return Tell(Damaged);
}

static Process Start(string folder, string[] args)
{
    var start = new ProcessStartInfo(Path.Combine(folder, "kivo.exe"), args) { UseShellExecute = false };
    start.Environment["DOTNET_DISABLE_GUI_ERRORS"] = "1"; // They ask to install .NET, which wouldn't help.
    return Process.Start(start)!; // A new process always comes back.
}

// The list has a line for each file: its size and its name. The last one is their sum.
static string[] FindDamage(string folder)
{
    const string Name = "files.txt";
    var list = Path.Combine(folder, Name);
    if (!File.Exists(list))
    {
        return [Name];
    }

    var wanted = File.ReadLines(list).Select(static line => line.Trim()).Where(static line => !line.EndsWith(" total", StringComparison.Ordinal));
    var there = new DirectoryInfo(folder).EnumerateFiles("*", SearchOption.AllDirectories)
        .Select(file => $"{file.Length} ./{Path.GetRelativePath(folder, file.FullName).Replace('\\', '/')}");
    return [.. wanted.Except(there).Select(static line => line.Split(' ', 2)[1])];
}

static int Tell(string trouble)
{
    _ = MessageBox(0, trouble, "Kivo", 0);
    return 1;
}

[DllImport("user32", EntryPoint = "MessageBoxW", CharSet = CharSet.Unicode)]
static extern int MessageBox(nint owner, string text, string title, uint kind);
