using App.Account.Hud;
using App.UI.Scripts;

namespace Kivo.Tests.Ui;

public sealed class NameTests
{
    [Theory]
    [InlineData("Mia", "Mia")]
    [InlineData("Wilhelmina Anastasia Montgomery", "Wilhelmina")]
    [InlineData("WWWWWWWWWWWWWWWWWWWWWWWWWWWWWWWW", "WWWWWWW")]
    public void A_name_can_be_read_in_a_narrow_window_however_long_it_is(string name, string start)
    {
        using var game = new SampleStage(HudSample.Build, shape: 4f / 3);
        var readout = game.Find<TicketReadout>();
        readout.Name = name;
        game.Run(seconds: 0.2);
        var label = readout.NameLabel;
        Assert.StartsWith(start, label.Text, StringComparison.Ordinal);
        Assert.InRange(label.FontSize * MathF.Min(1, label.MaxWidth / label.Measure().X), 32, 50);
    }
}
