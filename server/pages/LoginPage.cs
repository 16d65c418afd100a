using System.Text.Json;
using Google.Protobuf;
using Kivo.Server.Accounts;
using Kivo.Server.Rpc;
using Kivo.Server.Store;
using Microsoft.AspNetCore.Http;

namespace Kivo.Server.Pages;

/// <summary>
/// Signs a parent in with e-mail and password, and hands the session over: from a browser in a link that opens the game, in the
/// game's own card in a message.
/// </summary>
internal sealed class LoginPage(WebPages pages, AccountOperations accounts, Database database, TimeProvider clock)
{
    private const string GameLink = "kivo://login?";
    private const string CardLink = "session://login?";
    private const string Welcome = "start";
    private const string OtherTrouble = "other";

    public async Task<byte[]> Answer(HttpRequest request)
    {
        if (!HttpMethods.IsPost(request.Method) || !request.HasFormContentType)
        {
            return Ask(Welcome);
        }

        var form = await request.ReadFormAsync(request.HttpContext.RequestAborted);
        var (name, password) = (form["name"].ToString(), form["password"].ToString());
        try
        {
            if (form["do"] == "create")
            {
                var account = new AcAccount.CreateTestAccountRequest { Username = name, Password = password };
                await Do(account, AccountOperations.ProveNew, accounts.CreateWithPassword);
            }

            var login = await Do(new AcAccount.LoginRequest { Username = name, Password = password }, AccountOperations.ProveStored, accounts.Login);
            if (request.Query.ContainsKey("platform"))
            {
                return pages.Fill("_signed-in", "link", $"{CardLink}token={Uri.EscapeDataString(login.Token)}");
            }

            var session = new Dictionary<string, string> { ["token"] = login.Token, ["user_uuid"] = login.UserToProductUuid };
            var link = GameLink + Uri.EscapeDataString(JsonSerializer.Serialize(session));
            return pages.Fill("_welcome", "link", link);
        }
        catch (Refusal refusal)
        {
            return Ask($"{refusal.Code}");
        }
    }

    private async Task<TReply> Do<TRequest, TReply>(TRequest request, SlowWork before, Func<Call, TRequest, TReply> answer)
        where TRequest : IMessage
    {
        var proof = await before(database, "", request);
        return database.Run(data => answer(new Call(data, Token: "", clock.GetUtcNow()) { Proof = proof }, request));
    }

    /// <param name="reason">The word or code that begins one of the messages.</param>
    private byte[] Ask(string reason)
    {
        var lines = pages.Read("_login-messages").Split('\n').Select(static line => line.Split(' ', 2));
        var messages = lines.ToDictionary(static line => line[0], static line => line[^1]);
        return pages.Fill("_login", "message", messages.GetValueOrDefault(reason) ?? messages[OtherTrouble]);
    }
}
