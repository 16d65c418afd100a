/*
 * Builds the login page from a camera, the sky and a canvas with one card. Build makes the button
 * before the rest, because the same instance goes to Card, which places it, and to
 * LoginFlowHandler, which gets its inner Button.
 */
using App.SplashScreen;
using App.UI.Kit;
using Zerin.Engine;

namespace App.Login.Scripts;

/// <summary>Keeps the parent company while the login page is open in the browser.</summary>
public static class LoginScene
{
    public const string Name = "LoginScene";

    public static IEnumerable<Node> Build()
    {
        var openAgain = new PillButton("Open again", width: 640) { Key = "login_open_again" };
        return
        [
            new Node("Camera", new Camera()),
            SkyDrawing.Canvas(),
            new UiNode("Login", new Canvas { SortingLayer = Layers.Hud }, new LoginFlowHandler { OpenAgain = openAgain.Button })
            {
                Children = { Card(openAgain) },
            },
        ];
    }

    private static Panel Card(PillButton openAgain)
    {
        // Offsets count from the anchor: 130 lifts the button off the lower edge, while the
        // title's -110 sets it below the upper one.
        openAgain.Anchors = Anchors.Bottom;
        openAgain.At = new(0, 130);
        return new Panel("Card", new(1000, 640))
        {
            Radius = Corner.Popup,
            Children =
            {
                new Text("Title", TypeSize.PanelTitle) { Key = "login_title", Anchors = Anchors.Top, At = new(0, -110) },
                new Text("Explanation", TypeSize.Help)
                {
                    Key = "login_waiting",
                    IsForReading = true,
                    Colour = Palette.SoftInk,
                    Size = new(800, 180),
                },
                openAgain,
            },
        };
    }
}
