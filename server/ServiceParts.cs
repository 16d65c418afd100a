using Kivo.Server.Learning;
using Kivo.Server.Pages;

namespace Kivo.Server;

/// <summary>What subsystems may build on.</summary>
/// <param name="Address">Known only once the service listens.</param>
/// <param name="Keys">For the page of the parents.</param>
internal sealed record ServiceParts(LocalServiceOptions Options, ContentPack Pack, Func<string> Address, ParentKeys Keys);
