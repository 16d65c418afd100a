using App.Account.Children;
using App.UI.Kit;
using App.UI.Scripts;
using Zerin.Engine;

namespace App.Account.Hud;

/// <summary>The bar over an empty sky.</summary>
public static class HudSample
{
    public static IEnumerable<Node> Build()
    {
        SampleServices.Start();
        var hud = GameplayHud.Build(static () => { });
        yield return new UiNode("Sky", new Canvas { SortingLayer = Layers.Background }, new Plate { Radius = 0, Fill = Ink.Down(0, 1080, Palette.TintSky, Palette.Cream) });
        yield return hud;
        var ui = hud.Need<GameplayUI>();
        ui.TicketReadout.Name = "Mia";
        ui.TicketReadout.Picture.Face = ChildFace.Of(new() { ProfileUuid = "Mia" });
        ui.TicketReadout.AmountOfTickets = 24;
        ui.LessonReadout.SetLevel("1");
        ui.LessonReadout.SetLesson("3");
    }
}
