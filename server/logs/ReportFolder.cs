using System.Text;
using Microsoft.AspNetCore.Http;
using Microsoft.AspNetCore.Http.Features;

namespace Kivo.Server.Logs;

/// <summary>Keeps what testers send to their team in the folder "reports", while the game's settings name no channel of a team.</summary>
internal sealed class ReportFolder(string folder)
{
    private const int Longest = 32 * 1024 * 1024;

    private static readonly byte[] Kept = """{"ok":true}"""u8.ToArray();
    private static readonly byte[] Refused = """{"ok":false}"""u8.ToArray();

    private readonly string _folder = Path.Combine(folder, "reports");

    public async Task<byte[]?> Answer(HttpRequest request)
    {
        var limits = new FormOptions { ValueLengthLimit = Longest, MultipartBodyLengthLimit = Longest };
        var form = await request.ReadFormAsync(limits, request.HttpContext.RequestAborted);
        switch (request.Path.Value)
        {
            case "/api/files.upload" when NameOf(form["filename"].ToString()) is { Length: > 0 } name:
                Directory.CreateDirectory(_folder);
                await File.WriteAllTextAsync(Path.Combine(_folder, name), form["content"].ToString());
                return Kept;
            case "/api/chat.postMessage":
                Directory.CreateDirectory(_folder);
                await File.AppendAllTextAsync(Path.Combine(_folder, "messages.txt"), $"{form["channel"]}: {form["text"]}\n", Encoding.UTF8);
                return Kept;
            default:
                return Refused;
        }
    }

    /// <summary>Leads nowhere but into the folder.</summary>
    private static string NameOf(string wanted) =>
        string.Concat(wanted.Where(static letter => char.IsAsciiLetterOrDigit(letter) || letter is '-' or '_' or '.')).TrimStart('.');
}
