using Kivo.Server;
using Kivo.Server.Accounts;
using Kivo.Server.Progress;
using Kivo.Server.Rpc;
using Kivo.Server.Tools;

[assembly: Subsystem<ToolsSubsystem>]

namespace Kivo.Server.Tools;

/// <summary>What the panel for testers asks for. Answered only where the game was started with its tools.</summary>
internal sealed class ToolsSubsystem : ISubsystem
{
    public void AddTo(Operations operations, ServiceParts parts)
    {
        if (parts.Options.HasTools)
        {
            operations.Serve<InProfile.AddTicketsRequest, InProfile.AddTicketsResponse>(AddTickets);
            operations.Serve<InAccount.LogInByTokenRequest, InAccount.LogInByTokenResponse>(LogInByToken);
        }
    }

    private static InProfile.AddTicketsResponse AddTickets(Call call, InProfile.AddTicketsRequest request)
    {
        call.Data.Do($"UPDATE profiles SET tickets = max(0, tickets + {request.NumberOfTickets}) WHERE uuid = {request.ProfileUuid} AND NOT is_owner");
        return new() { ProfileUuid = request.ProfileUuid, TicketsCount = Purse.BalanceOf(call, request.ProfileUuid) };
    }

    /// <summary>Whoever has the token of a session may go on with it; an unknown one gives none.</summary>
    private static InAccount.LogInByTokenResponse LogInByToken(Call call, InAccount.LogInByTokenRequest request) =>
        call.FindAccount(request.Token) is { } account ? new() { Token = request.Token, AccountUuid = Account.Find(call, account).Uuid } : new();
}
