/*
 * Builds the nodes of the login scene: camera, sky, and a canvas with a waving character and a
 * card of text. Build takes the services from the global context and hands them to a
 * LoginFlowHandler, which sits on the Login node and does the signing in. The services must be
 * bound before Build is called.
 */
using AdjustWrapper;
using App.CoreServices.DeepLinks;
using App.CoreServices.Identity;
using App.Loading;
using App.Login.Scripts;
using App.LoginRouting;
using App.UI.Kit;
using App.UI.Splash;
using Kivo.Api;
using Zerin.Engine;
using Zerin.State;

namespace App.Account.Login;

/// <summary>Keeps the parent company while the login page is open in the browser.</summary>
public static class LoginScene
{
    public const string Name = "LoginScene";

    public static IEnumerable<Node> Build()
    {
        var services = GlobalContext.Context;
        var openAgain = new PillButton("Open again", width: 640) { Key = "login_open_again", Anchors = Anchors.Bottom, At = new(0, 110) };
        // Attribution is looked up with Find, not Need, because the handler accepts null for it in
        // builds without that service.
        var flow = new LoginFlowHandler
        {
            Api = services.Need<IApi>(),
            DeepLinks = services.Need<DeepLinkService>(),
            Authentication = services.Need<AuthenticationService>(),
            Routing = services.Need<LoginRoutingService>(),
            LoadingScreen = services.Need<ILoadingScreen>(),
            Attribution = services.Find<AdjustService>(),
            OpenAgain = openAgain.Button,
        };
        // The flow is attached to the canvas node, so the login starts and ends with this scene's
        // nodes.
        return
        [
            new Node("Camera", new Camera()),
            SkyDrawing.Canvas(),
            new UiNode("Login", new Canvas { SortingLayer = Layers.Hud }, flow)
            {
                Children =
                {
                    new UiNode("Shadow", new GroundShadow()) { At = new(-470, -258), Size = new(300, 56) },
                    new UiNode("Character", new CharacterFigure { Animation = "WavingHello" }) { At = new(-470, -40), Size = new(440, 500) },
                    Card(openAgain),
                },
            },
        ];
    }

    /// <summary>
    /// Takes the button instead of making one, so that the button shown is the one whose clicks the
    /// flow hears.
    /// </summary>
    private static Panel Card(PillButton openAgain) => new("Card", new(900, 640))
    {
        At = new(200, 0),
        Radius = Corner.Popup,
        Children =
        {
            new Text("Title", TypeSize.PanelTitle) { Key = "login_title", Anchors = Anchors.Top, At = new(0, -100) },
            new Text("Explanation", TypeSize.Help)
            {
                Key = "login_waiting",
                IsForReading = true,
                Colour = Palette.SoftInk,
                At = new(0, 40),
                Size = new(740, 180),
            },
            openAgain,
        },
    };
}
