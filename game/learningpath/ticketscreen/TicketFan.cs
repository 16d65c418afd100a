using App.Celebration;
using App.UI.Kit;
using Zerin.Engine;

namespace App.TicketScreen.Scripts;

/// <summary>Tickets that spread out like a fan, one after another, and rain of confetti when all are there.</summary>
public sealed class TicketFan : Component
{
    private const int Tickets = 7;
    private const float Radius = 330;
    private const float BetweenDegrees = 24;
    private const int BetweenMilliseconds = 90;
    private const int FirstMilliseconds = 250;

    private readonly List<UiNode> _tickets = [];

    public required UiNode Middle { get; init; }

    /// <summary>Comes when the fan is open.</summary>
    public required RoundButton Next { get; init; }

    protected override void OnCreate()
    {
        for (var i = 0; i < Tickets; i++)
        {
            var degrees = ((Tickets - 1) / 2f - i) * BetweenDegrees;
            var (sine, cosine) = MathF.SinCos(degrees * MathF.PI / 180);
            var ticket = new UiNode("Ticket", new TicketDrawing()) { At = new(-sine * Radius, cosine * Radius), Size = new(230, 169), Angle = degrees };
            _tickets.Add(ticket);
            Node.Children.Add(ticket);
        }
    }

    protected override void OnEnable() => Loop.Forget(Open(Token));

    private async Task Open(CancellationToken ct)
    {
        _tickets.ForEach(static ticket => ticket.Active = false);
        Next.Active = false;
        Middle.PopIn();
        await Loop.Delay(FirstMilliseconds, ct);
        foreach (var ticket in _tickets)
        {
            ticket.Active = true;
            ticket.PopIn();
            UiSounds.Play("sound_ticket");
            await Loop.Delay(BetweenMilliseconds, ct);
        }

        Node.Children.Add(Confetti.Rain());
        Next.Active = true;
        Next.PopIn(Motion.DimSeconds);
    }
}
