using System.Net;
using System.Text.Json;
using Google.Protobuf;
using Kivo.Server.Accounts;
using Kivo.Server.Rpc;
using Kivo.Server.Store;
using Microsoft.AspNetCore.Http;

namespace Kivo.Server.Pages;

/// <summary>Signs a parent in with e-mail and password, and hands the session to the game in a link that opens it.</summary>
internal sealed class LoginPage(WebPages pages, AccountOperations accounts, Database database, TimeProvider clock)
{
    private const string GameLink = "kivo://login?";

    public async Task<byte[]> Answer(HttpRequest request)
    {
        if (!HttpMethods.IsPost(request.Method) || !request.HasFormContentType)
        {
            return Ask("Use the e-mail address of your account, or make a new one.");
        }

        var form = await request.ReadFormAsync(request.HttpContext.RequestAborted);
        var (name, password) = (form["name"].ToString(), form["password"].ToString());
        try
        {
            if (form["do"] == "create")
            {
                await Do(new AcAccount.CreateTestAccountRequest { Username = name, Password = password }, AccountOperations.ProveNew, accounts.CreateWithPassword);
            }

            var login = await Do(new AcAccount.LoginRequest { Username = name, Password = password }, AccountOperations.ProveStored, accounts.Login);
            var session = new Dictionary<string, string> { ["token"] = login.Token, ["user_uuid"] = login.UserToProductUuid };
            var link = GameLink + Uri.EscapeDataString(JsonSerializer.Serialize(session));
            return pages.Fill("welcome", "link", link);
        }
        catch (Refusal refusal)
        {
            return Ask(refusal.Message);
        }
    }

    private async Task<TReply> Do<TRequest, TReply>(TRequest request, SlowWork before, Func<Call, TRequest, TReply> answer)
        where TRequest : IMessage
    {
        var proof = await before(database, request);
        return database.Run(data => answer(new Call(data, Token: "", clock.GetUtcNow()) { Proof = proof }, request));
    }

    private byte[] Ask(string message) => pages.Fill("login", "message", WebUtility.HtmlEncode(message));
}
