using Google.Protobuf;
using Google.Protobuf.WellKnownTypes;
using Kivo.Server.Learning;
using Kivo.Server.Store;
using Microsoft.AspNetCore.Http;
using Microsoft.Data.Sqlite;

namespace Kivo.Server.Rpc;

/// <summary>
/// Answers the game's calls. A refusal is an answer too and travels with status 200; any other status means
/// "try again" to the game.
/// </summary>
internal sealed class RpcEndpoint(Operations operations, Database database, TimeProvider clock, Action<string> log)
{
    private const string CallId = "Idempotency-Key";

    public async Task<byte[]> Answer(HttpRequest request)
    {
        var path = request.Path.Value ?? "";
        using var body = new MemoryStream();
        await request.Body.CopyToAsync(body, request.HttpContext.RequestAborted);
        try
        {
            var operation = operations.Find(path) ?? throw Refusal.NotServed(path);
            var id = request.Headers[CallId].ToString();
            var token = request.Headers.Authorization.ToString();
            var asked = operation.Read(body.ToArray());
            var proof = await operation.Prepare(database, token, asked);
            return database.Run(data => Answer(data, operation, id.Length == 0 ? "" : id + path, token, proof, asked), operation.IsQuestion);
        }
        catch (Refusal refusal)
        {
            return Refuse(refusal.Code, refusal.Message);
        }
        catch (SqliteException e) when (e.SqliteErrorCode is not (SQLitePCL.raw.SQLITE_BUSY or SQLitePCL.raw.SQLITE_LOCKED))
        {
            // It would not help to send the call again. The game tells the parents.
            log($"{path} was not done, because nothing can be saved: {e.Message}");
            var refusal = Refusal.CannotSave();
            return Refuse(refusal.Code, refusal.Message);
        }
        catch (ContentPackException e)
        {
            // Whoever looks for the mistake is told the place by the game's own check, too.
            log($"{path} was not done. {e.Message}");
            return Refuse(500, e.Message);
        }
        catch (Exception e) when (e is not SqliteException)
        {
            // A fault in one operation must not look like an outage: the game would send the call again.
            log($"{path} failed: {e}");
            return Refuse(500, "The service made a mistake.");
        }
    }

    public static byte[] Refuse(int code, string message) => new LibraryResponse.ResponseObj
    {
        Error = new LibraryResponse.ErrorObj { Code = code, Message = message },
    }.ToByteArray();

    private byte[] Answer(Data data, Operation operation, string id, string token, string proof, IMessage asked)
    {
        var now = clock.GetUtcNow();
        if (id.Length > 0 && Replies.Find(data, id, now) is { } earlier)
        {
            return earlier;
        }

        var before = data.Changes;
        var payload = operation.Answer(new Call(data, token, now) { Proof = proof }, asked);
        var reply = new LibraryResponse.ResponseObj { Success = true, Payload = Any.Pack(payload) }.ToByteArray();
        // A call that only read something can be done again.
        if (id.Length > 0 && data.Changes != before)
        {
            Replies.Keep(data, id, reply, now);
        }

        return reply;
    }
}
