using Kivo.Server.Learning;

namespace Kivo.Server;

/// <summary>What subsystems may build on.</summary>
/// <param name="Address">Known only once the service listens.</param>
internal sealed record ServiceParts(LocalServiceOptions Options, ContentPack Pack, Func<string> Address);
