using System.ComponentModel;
using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Kivo.Desktop;

/// <summary>
/// Where the game says what is to be read outside its window. On Windows a double click opens no terminal beside it; then a
/// small window shows the text.
/// </summary>
internal static class Terminal
{
    private const int StandardError = -12;
    private const int OfParent = -1;

    private static bool _hasNone;

    /// <summary>Has to come before anything is written.</summary>
    public static void Find()
    {
        // Who types the game's name into a terminal reads there.
        _hasNone = OperatingSystem.IsWindows() && GetStdHandle(StandardError) is 0 or -1 && !AttachConsole(OfParent);
        AppDomain.CurrentDomain.UnhandledException += static (_, error) => Show($"{(error.ExceptionObject as Exception)?.Message}");
    }

    public static void Answer(string text)
    {
        Console.WriteLine(text);
        Show(text);
    }

    /// <summary>Says why the game doesn't start.</summary>
    public static void Tell(string trouble)
    {
        Console.Error.WriteLine(trouble);
        Show(trouble);
    }

    /// <summary>The same where nothing of the game runs, on Linux: who double-clicked it would see nothing at all.</summary>
    public static void TellInWindow(string trouble)
    {
        Console.Error.WriteLine(trouble);
        try
        {
            _ = ShowMessage(0, "Kivo", trouble, 0);
        }
        catch (DllNotFoundException)
        {
            AskDesktop(trouble); // The window's own library is what can't be used.
        }
    }

    private static void AskDesktop(string trouble)
    {
        foreach (var desktop in (string[][])[["zenity", "--error", "--text"], ["kdialog", "--error"], ["xmessage", "-center"]])
        {
            try
            {
                using var window = Process.Start(desktop[0], [.. desktop[1..], trouble]);
                window.WaitForExit();
                return;
            }
            catch (Win32Exception)
            {
                // Each desktop has one of them.
            }
        }
    }

    private static void Show(string text)
    {
        if (_hasNone)
        {
            _ = MessageBox(0, text, "Kivo", 0);
        }
    }

    [DllImport("SDL3", EntryPoint = "SDL_ShowSimpleMessageBox")]
    private static extern byte ShowMessage(
        uint kind, [MarshalAs(UnmanagedType.LPUTF8Str)] string title, [MarshalAs(UnmanagedType.LPUTF8Str)] string text, nint owner);

    [DllImport("kernel32")]
    private static extern nint GetStdHandle(int stream);

    [DllImport("kernel32")]
    private static extern bool AttachConsole(int process);

    [DllImport("user32", EntryPoint = "MessageBoxW", CharSet = CharSet.Unicode)]
    private static extern int MessageBox(nint owner, string text, string title, uint kind);
}
