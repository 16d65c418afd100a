using App.UI.Audio;
using App.UI.Kit;
using Zerin.Engine;

namespace App.TicketTown.Menu;

/// <summary>The friend who lives in the house. It says hello, and waves now and then.</summary>
public sealed class HouseHost : Component
{
    public required CharacterFigure Figure { get; init; }

    /// <param name="isEmpty">Nothing on the path has led here yet.</param>
    public async Task Greet(bool isEmpty, CancellationToken ct)
    {
        Figure.Play("wave");
        await Narrator.Say($"voice_town_hello_{Figure.Who}", Figure.Who, ct);
        if (isEmpty)
        {
            await Narrator.Say("voice_win_tickets", ct);
        }
    }
}
