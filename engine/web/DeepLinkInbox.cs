/*
 * Holds one link, from the first program argument or a later start, until a listener takes it.
 * Listen runs the door beside the loop and collects its visitors on the loop. Both ways end in
 * Deliver, and a newer link replaces one still waiting.
 */
namespace Zerin.Engine;

/// <summary>Keeps the latest link until somebody listens.</summary>
internal sealed class DeepLinkInbox : IDisposable
{
    private readonly CancellationTokenSource _life = new();
    private DeepLink? _waiting;
    private Action<DeepLink>? _received;

    public DeepLinkInbox()
    {
        if (Application.Arguments is [var link, ..] && DeepLink.IsLink(link))
        {
            _waiting = DeepLink.Read(link);
        }
    }

    public event Action<DeepLink>? Received
    {
        add
        {
            _received += value;
            // Listeners added in the same frame share the waiting link; one added after its
            // delivery finds none.
            Loop.Forget(DeliverLater());
        }
        remove => _received -= value;
    }

    public async Task Listen(string gameId)
    {
        var (door, ct) = (new DeepLinkDoor(gameId), _life.Token);
        Game.Current.Quitting += _life.Cancel; // Who comes now shall wait for the end and begin anew.
        Loop.Forget(Background.Begin(() => door.StandOpen(ct).GetAwaiter().GetResult(), mostlyWaits: true));
        while (true)
        {
            await Loop.Until(() => !door.Visitors.IsEmpty, ct);
            if (!door.Visitors.TryDequeue(out var visitor))
            {
                continue;
            }

            Game.Current.Devices.Window.ComeToFront();
            visitor.Welcome();
            // A later start without a link sends "", which leaves a waiting link untouched.
            if (DeepLink.IsLink(visitor.Link))
            {
                _waiting = DeepLink.Read(visitor.Link);
                Deliver();
            }
        }
    }

    public void Dispose()
    {
        _life.Cancel();
        _life.Dispose();
    }

    private async Task DeliverLater()
    {
        await Loop.NextFrame(CancellationToken.None);
        Deliver();
    }

    private void Deliver()
    {
        if (_waiting is { } link && _received is { } listeners)
        {
            // Emptied before the call, so a delivery begun by a listener can't repeat this link.
            _waiting = null;
            Guard.Run(listeners, link, "what a link leads to");
        }
    }
}
