using Kivo.Server;
using Kivo.Server.Accounts;
using Kivo.Server.Rpc;

[assembly: Subsystem<AccountsSubsystem>]

namespace Kivo.Server.Accounts;

internal sealed class AccountsSubsystem : ISubsystem
{
    public void AddTo(Operations operations, ServiceParts parts)
    {
        new AccountOperations(parts.Options.AsksForTerms).AddTo(operations);
        new SessionOperations().AddTo(operations);
        new SupportOperations().AddTo(operations);
        new ProfileOperations(parts.Pack, parts.Options.WelcomeTickets, parts.Options.Language.ToLowerInvariant()).AddTo(operations);
    }
}
