using System.Security.Cryptography;
using System.Text;

namespace Kivo.Desktop;

/// <summary>What the command line asks for.</summary>
internal sealed record LaunchOptions
{
    /// <summary>The text that ./play shows before anything is built.</summary>
    public static string Usage
    {
        get
        {
            using var text = new StreamReader(typeof(LaunchOptions).Assembly.GetManifestResourceStream("help.txt")!); // The build puts it there.
            return text.ReadToEnd().TrimEnd();
        }
    }

    public bool WantsHelp { get; private set; }

    public bool IsInstant { get; private set; }

    public (int Width, int Height)? WindowSize { get; private set; }

    public string? Scene { get; private set; }

    public string? Picture { get; private set; }

    public int? BadDaysSeed { get; private set; }

    public bool HasTools { get; private set; }

    /// <summary>
    /// The address that a browser opened the game with, if one did. It may stand anywhere among the switches; the game
    /// looks for it in front of them.
    /// </summary>
    public string[] Link { get; private set; } = [];

    public string DataFolder { get; private set; } = RealPath.Of(Path.Combine(
        // Made only by whoever keeps something there: it may be a folder that can't be written.
        Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify),
        "kivo"));

    /// <summary>Everything stays in the folder that was named: nothing is written elsewhere.</summary>
    public bool HasOwnData { get; private set; }

    /// <summary>Names this family's game: a link after a login must not sign in another family that plays beside it.</summary>
    public string GameId => $"kivo-{Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(DataFolder)))[..12]}";

    public string ContentFolder { get; private set; } = Path.Combine(AppContext.BaseDirectory, "pack");

    /// <exception cref="FormatException">A switch is unknown or lacks its value.</exception>
    public static LaunchOptions Read(IReadOnlyList<string> arguments)
    {
        var options = new LaunchOptions();
        var words = new Queue<string>(arguments);
        while (words.TryDequeue(out var word))
        {
            switch (word)
            {
                case "--help":
                    options.WantsHelp = true;
                    break;
                case "--tools":
                    options.HasTools = true;
                    break;
                case "--instant":
                    options.IsInstant = true;
                    break;
                case "--window":
                    options.WindowSize = words.TryPeek(out var next) && !next.StartsWith('-') ? SizeOf(words.Dequeue()) : (1280, 720);
                    break;
                case "--scene":
                    options.Scene = ValueOf(word, words);
                    break;
                case "--picture":
                    options.Picture = Path.GetFullPath(ValueOf(word, words));
                    break;
                case "--data":
                    // Shells complete a folder's name with a slash, and it names the family.
                    options.DataFolder = RealPath.Of(Path.TrimEndingDirectorySeparator(Path.GetFullPath(ValueOf(word, words))));
                    options.HasOwnData = true;
                    break;
                case "--bad-days":
                    options.BadDaysSeed = int.TryParse(ValueOf(word, words), out var seed) ? seed : throw new FormatException($"{word} needs a number.");
                    break;
                case "--content":
                    options.ContentFolder = Path.GetFullPath(ValueOf(word, words));
                    break;
                default:
                    options.Link = word.StartsWith('-') ? throw new FormatException($"There is no switch '{word}'.") : [word];
                    break;
            }
        }

        return options;
    }

    private static string ValueOf(string name, Queue<string> words) =>
        words.TryDequeue(out var value) ? value : throw new FormatException($"{name} needs a value.");

    private static (int Width, int Height) SizeOf(string text) =>
        text.Split('x') is [var width, var height] && int.TryParse(width, out var w) && int.TryParse(height, out var h) && w > 0 && h > 0
            ? (w, h)
            : throw new FormatException($"'{text}' is no size. Write it like 1280x720.");
}
