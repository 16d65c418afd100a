/*
 * Checks that a link which arrives before anyone listens is kept for Init, and that a later one is
 * passed on without repeating the first.
 */
using Zerin.Dabri.DeepLink;
using Zerin.Engine;

namespace Kivo.Tests.Services;

public sealed class LinkAddressTests : IDisposable
{
    private readonly GameDriver _game = new();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_link_that_came_first_is_told_at_once_and_a_later_one_once()
    {
        var told = new List<string>();
        // Nobody has called Init yet, so the link has to wait.
        DeepLinkPlugin.OnRegisterDeeplinkCallbackCompleted("kivo://first");

        new DeepLinkService().Init(told.Add);
        Assert.Equal(["kivo://first"], told);

        DeepLinkPlugin.OnRegisterDeeplinkCallbackCompleted("kivo://second");
        Assert.Equal(["kivo://first", "kivo://second"], told);
    }
}
