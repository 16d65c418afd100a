using App.Activities.Frame.Celebration;
using App.UI.Kit;
using Kivo.Rules;
using Zerin.Engine;

namespace App.Activities.Frame.TicketScreen;

/// <summary>
/// Puts the tickets around the disc, one after another and as many as there are, so that they can be counted. Then it
/// rains confetti and the button comes.
/// </summary>
public sealed class TicketFan : Component
{
    private const string TicketSound = OwnEffects.Ticket;
    private const int MostTickets = 9;
    private const float Radius = 366;
    private const float BetweenDegrees = 27;

    // Wider, the last one would lie behind the character.
    private const float WidestDegrees = 162;
    private const int BetweenMilliseconds = 110;
    private const int FirstMilliseconds = 250;

    public required UiNode Disc { get; init; }

    public required RoundButton Next { get; init; }

    protected override void OnCreate() => UiSounds.Prepare(TicketSound);

    public async Task Open(int amount, CancellationToken ct)
    {
        Next.Active = false;
        Disc.PopIn();
        await Loop.Delay(FirstMilliseconds, ct);
        var count = Math.Clamp(amount, 0, MostTickets);
        var between = MathF.Min(BetweenDegrees, WidestDegrees / Math.Max(1, count - 1));
        for (var i = 0; i < count; i++)
        {
            var ticket = MakeTicket((((count - 1) / 2f) - i) * between);
            Node.Children.Add(ticket);
            ticket.PopIn();
            UiSounds.Play(TicketSound);
            await Loop.Delay(BetweenMilliseconds, ct);
        }

        Node.GetAbove<Canvas>()?.Node.Children.Add(Confetti.Rain());
        Next.Active = true;
        Next.PopIn(Motion.DimSeconds);
    }

    private static UiNode MakeTicket(float degrees)
    {
        var (sine, cosine) = MathF.SinCos(degrees * MathF.PI / 180);
        return new("Ticket", new TicketDrawing()) { At = new(-sine * Radius, cosine * Radius), Size = new(208, 153), Angle = degrees + 90 };
    }
}
