using System.ComponentModel;
using System.Diagnostics;
using SkiaSharp;

namespace Zerin.Engine;

/// <summary>
/// The fonts of the computer, for letters that a program doesn't bring. There may be thousands, so none is opened before a letter
/// is missing.
/// </summary>
internal static class ComputerFonts
{
    private static readonly string[] LinuxFolders =
        ["/usr/share/fonts", "/usr/local/share/fonts", Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData), "fonts")];

    /// <summary>Null where no font of the computer has the letter.</summary>
    public static SKTypeface? Find(int letter)
    {
        // On Linux, this library knows no fonts. A desktop does; where there is none, there are few to look through.
        if (SKFontManager.Default.MatchCharacter(letter) is { } match)
        {
            return match;
        }

        foreach (var file in AskDesktop(letter) ?? FilesOfLinux())
        {
            if (SKTypeface.FromFile(file) is { } typeface)
            {
                using var font = new SKFont(typeface);
                if (font.ContainsGlyph(letter))
                {
                    return typeface;
                }

                typeface.Dispose();
            }
        }

        return null;
    }

    private static IEnumerable<string> FilesOfLinux() =>
        LinuxFolders.Where(Directory.Exists).SelectMany(static folder => Directory.EnumerateFiles(folder, "*", SearchOption.AllDirectories));

    private static string[]? AskDesktop(int letter)
    {
        try
        {
            var question = new ProcessStartInfo("fc-match", ["--format=%{file}", $":charset={letter:x}"]) { RedirectStandardOutput = true };
            using var desktop = Process.Start(question)!; // A new process always comes back.
            return [desktop.StandardOutput.ReadToEnd()];
        }
        catch (Win32Exception)
        {
            return null; // There is no such program.
        }
    }
}
