using Kivo.Server.Store;

namespace Kivo.Server.Rpc;

/// <summary>What an operation may use besides its request: the data, the time, and who is calling.</summary>
internal sealed record Call(Data Data, string Token, DateTimeOffset Now)
{
    private string? _account;

    /// <summary>What an operation's <see cref="SlowWork"/> has made; empty for all others.</summary>
    public string Proof { get; init; } = "";

    /// <summary>The account of the caller's session; refuses the call without one.</summary>
    public string Account => _account ??= FindAccount(Token) ?? throw Refusal.UnknownSession();

    public string? FindAccount(string token) => token.Length == 0
        ? null
        : Data.First($"SELECT account FROM tokens WHERE hash = {Secrets.Hash(token)} AND NOT is_over", row => row.GetString(0));
}
