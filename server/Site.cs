using Kivo.Server.Accounts;
using Kivo.Server.Delivery;
using Kivo.Server.Learning;
using Kivo.Server.Logs;
using Kivo.Server.Pages;
using Kivo.Server.Rpc;
using Kivo.Server.Store;
using Microsoft.AspNetCore.Hosting.Server;
using Microsoft.AspNetCore.Http;
using Microsoft.AspNetCore.Http.Features;
using Microsoft.Data.Sqlite;

namespace Kivo.Server;

/// <summary>Everything behind the port: sends each request to the part that answers it.</summary>
internal sealed class Site : IHttpApplication<HttpContext>
{
    public const string Root = "/";

    private readonly Troubles _troubles;
    private readonly Action<string> _log;
    private readonly Operations _operations = new();
    private readonly RpcEndpoint _rpc;
    private readonly ContentFiles _files;
    private readonly LogEndpoint _logs;
    private readonly ReportFolder? _reports;
    private readonly WebPages _pages;
    private readonly FamilyPage _family;
    private readonly LoginPage _login;

    public Site(LocalServiceOptions options, ContentPack pack, Database database, Troubles troubles, Func<string> address)
    {
        _troubles = troubles;
        _log = options.Log;
        _files = new ContentFiles(options.ContentFolder);
        _logs = new LogEndpoint(options.DataFolder, options.Clock);
        _reports = options.HasTools ? new ReportFolder(options.DataFolder) : null;

        var keys = new ParentKeys();
        var parts = new ServiceParts(options, pack, address, keys);
        foreach (var subsystem in SubsystemAttribute.MakeAll())
        {
            subsystem.AddTo(_operations, parts);
        }

        _pages = new WebPages(options.DataFolder, options.Language.ToLowerInvariant());
        _family = new FamilyPage(keys, database);
        _login = new LoginPage(_pages, new AccountOperations(options.AsksForTerms), database, options.Clock);
        _rpc = new RpcEndpoint(_operations, database, options.Clock, options.Log);
    }

    /// <summary>Does in the quiet after the start what would make the first calls slow.</summary>
    public void Prepare() => _operations.Prepare();

    public HttpContext CreateContext(IFeatureCollection features) => new DefaultHttpContext(features);

    public void DisposeContext(HttpContext context, Exception? exception) => ((DefaultHttpContext)context).Uninitialize();

    public async Task ProcessRequestAsync(HttpContext context)
    {
        var path = context.Request.Path.Value ?? "";
        // A web page that a parent visits must not reach the family's data through a name of its own for this machine.
        // Nor may it send anything here: only then a browser names the page that asks.
        if (context.Request.Host.Host is not ("127.0.0.1" or "localhost") ||
            (context.Request.Headers.Origin is [{ } origin, ..] && origin != $"http://{context.Request.Host.Value}"))
        {
            context.Response.StatusCode = StatusCodes.Status403Forbidden;
            return;
        }

        try
        {
            // The service's own first call must not use up what a test ordered for the game.
            var trouble = path == Root ? null : _troubles.Next(path);
            if (trouble is null || await Suffer(trouble, context))
            {
                await Answer(context, path, trouble?.LosesReply ?? false);
            }
        }
        catch (Exception e) when (e is OperationCanceledException || context.RequestAborted.IsCancellationRequested)
        {
            // The game closed the connection.
        }
        catch (BadHttpRequestException e)
        {
            // Too long, or broken off in the middle.
            context.Response.StatusCode = e.StatusCode;
        }
        catch (Exception e) when (e is SqliteException or IOException)
        {
            // Nothing of the call was kept, so it may be sent again.
            _log($"{path} was not done, because the data could not be read or written: {e.Message}");
            if (!context.Response.HasStarted)
            {
                context.Response.StatusCode = StatusCodes.Status503ServiceUnavailable;
            }
        }

    }

    private async Task Answer(HttpContext context, string path, bool losesReply)
    {
        if (path.StartsWith("/content/", StringComparison.Ordinal))
        {
            await _files.Answer(context);
            return;
        }

        var (type, reply) = await Find(context.Request, path);
        if (losesReply)
        {
            context.Abort();
            return;
        }

        if (reply is null)
        {
            context.Response.StatusCode = StatusCodes.Status404NotFound;
            return;
        }

        context.Response.ContentType = type;
        context.Response.Headers.CacheControl = "no-store"; // Whoever comes back to a page sees what is true by then.
        context.Response.ContentLength = reply.Length;
        if (!HttpMethods.IsHead(context.Request.Method))
        {
            await context.Response.Body.WriteAsync(reply, context.RequestAborted);
        }
    }

    private async Task<(string Type, byte[]? Reply)> Find(HttpRequest request, string path)
    {
        const string page = "text/html; charset=utf-8";
        var pages = _pages.In(request.Query["lang"].ToString());
        return path switch
        {
            "/ws/account/v1.0/healthcheck.php" => ("text/plain", "ok"u8.ToArray()),
            "/login" or "/login/" => (page, await _login.Answer(request)),
            FamilyPage.Address => (page, _family.Answer(request, pages)),
            _ when !HttpMethods.IsPost(request.Method) => (page, pages.Find(path, request.Host.Value ?? "", request.Query[FamilyPage.Key].ToString())),
            _ when path.StartsWith("/ws/log/", StringComparison.Ordinal) => ("application/json", await _logs.Answer(request)),
            _ when path.StartsWith("/api/", StringComparison.Ordinal) => ("application/json", _reports is null ? null : await _reports.Answer(request)),
            _ => ("application/octet-stream", await _rpc.Answer(request)),
        };
    }

    /// <summary>Whether the call still goes on.</summary>
    private static async Task<bool> Suffer(Trouble trouble, HttpContext context)
    {
        await Task.Delay(trouble.Delay, context.RequestAborted);
        if (trouble.Status is { } status)
        {
            context.Response.StatusCode = status;
            return false;
        }

        if (trouble.RefusalCode is { } code)
        {
            await context.Response.Body.WriteAsync(RpcEndpoint.Refuse(code, "Refused by a test."), context.RequestAborted);
            return false;
        }

        return true;
    }
}
