using System.Globalization;
using Microsoft.AspNetCore.Http;
using Microsoft.Net.Http.Headers;

namespace Kivo.Server.Delivery;

/// <summary>Hands out the files of the pack's content folder, and nothing beside it.</summary>
internal sealed class ContentFiles(string? packFolder)
{
    private static readonly Dictionary<string, string> Types = new(StringComparer.OrdinalIgnoreCase)
    {
        [".csv"] = "text/csv",
        [".jpg"] = "image/jpeg",
        [".json"] = "application/json",
        [".mp3"] = "audio/mpeg",
        [".mp4"] = "video/mp4",
        [".ogg"] = "audio/ogg",
        [".png"] = "image/png",
        [".svg"] = "image/svg+xml",
        [".txt"] = "text/plain",
        [".wav"] = "audio/wav",
    };

    private readonly string? _root = packFolder is null
        ? null
        : Path.GetFullPath(Path.Combine(packFolder, "content")) + Path.DirectorySeparatorChar;

    public async Task Answer(HttpContext context)
    {
        var request = context.Request;
        var response = context.Response;
        var isHead = HttpMethods.IsHead(request.Method);
        if (!isHead && !HttpMethods.IsGet(request.Method))
        {
            response.StatusCode = StatusCodes.Status405MethodNotAllowed;
            return;
        }

        if (Find(request.Path.Value ?? "") is not { } file)
        {
            response.StatusCode = StatusCodes.Status404NotFound;
            return;
        }

        var tag = string.Create(CultureInfo.InvariantCulture, $"\"{file.Length:x}-{file.LastWriteTimeUtc.Ticks:x}\"");
        response.Headers.ETag = tag;
        response.Headers.AcceptRanges = "bytes";
        response.ContentType = Types.GetValueOrDefault(file.Extension, "application/octet-stream");
        if (request.Headers.IfNoneMatch.Contains(tag))
        {
            response.StatusCode = StatusCodes.Status304NotModified;
            return;
        }

        var (from, length) = (0L, file.Length);
        if (AskedRange(request) is { } range)
        {
            (from, length) = Limit(range, file.Length);
            if (length <= 0)
            {
                response.StatusCode = StatusCodes.Status416RangeNotSatisfiable;
                response.Headers.ContentRange = new ContentRangeHeaderValue(file.Length).ToString();
                return;
            }

            response.StatusCode = StatusCodes.Status206PartialContent;
            response.Headers.ContentRange = new ContentRangeHeaderValue(from, from + length - 1, file.Length).ToString();
        }

        response.ContentLength = length;
        if (!isHead)
        {
            await response.SendFileAsync(file.FullName, from, length, context.RequestAborted);
        }
    }

    private FileInfo? Find(string path)
    {
        if (_root is null || path.Contains('\0', StringComparison.Ordinal))
        {
            return null;
        }

        var file = new FileInfo(Path.Combine(_root, path["/content/".Length..]));
        return file.Exists && file.FullName.StartsWith(_root, StringComparison.Ordinal) ? file : null;
    }

    /// <summary>Several ranges at once may be answered with the whole file.</summary>
    private static RangeItemHeaderValue? AskedRange(HttpRequest request) =>
        RangeHeaderValue.TryParse(request.Headers.Range.ToString(), out var asked) && asked.Ranges.Count == 1
            ? asked.Ranges.First()
            : null;

    private static (long From, long Length) Limit(RangeItemHeaderValue range, long size)
    {
        // Without a start, the number tells how many bytes of the end are wanted.
        var from = range.From ?? Math.Max(0, size - (range.To ?? 0));
        var to = range.From is null ? size - 1 : Math.Min(range.To ?? size - 1, size - 1);
        return (from, to - from + 1);
    }
}
