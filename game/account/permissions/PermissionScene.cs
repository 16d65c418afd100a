/*
 * Builds the nodes for the permission questions, either for play or as a sample. Build takes the
 * services from the global context, so they must be registered before it is called. It gives the
 * controller an empty canvas and a template, and the controller puts each explanation on that
 * canvas when its turn comes. BuildSample places the microphone panel directly and needs none of
 * those services.
 */
using App.Account.Children;
using App.DevicePermissions.Scripts;
using App.Loading;
using App.UI.Kit;
using Zerin.Engine;
using Zerin.Navigation;
using Zerin.State;

namespace App.Account.Permissions;

/// <summary>The look of the questions for permissions.</summary>
public static class PermissionScene
{
    public const string Name = "DevicePermissionScreen";

    public static IEnumerable<Node> Build()
    {
        var services = GlobalContext.Context;
        // Kept in a variable because the same node has to be in the scene and be the controller's
        // Place.
        var place = new UiNode("Permissions", new Canvas());
        return
        [
            new Node("Camera", new Camera()),
            Park.Build(),
            place,
            new Node("Controller", new PermissionScreenViewController
            {
                Permissions = services.Need<DevicePermissionsService>(),
                Navigator = services.Need<Navigator>(),
                LoadingScreen = services.Need<ILoadingScreen>(),
                Place = place,
                MicView = new("Microphone", BuildMicView),
            }),
        ];
    }

    /// <summary>
    /// There is no controller to call Display on the view, so its button requests no permission
    /// here.
    /// </summary>
    public static IEnumerable<Node> BuildSample() => [Park.Build(), new UiNode("Permissions", new Canvas()) { Children = { BuildMicView() } }];

    private static UiNode BuildMicView()
    {
        // Made ahead of the panel, since it is both a child of it and the source of the view's
        // Button.
        var go = new RoundButton("Allow", Icon.Check, RoundButton.MainSize) { Tone = Tone.Go }.PlacedAt(Anchors.Bottom, new(0, 10)).With(new TapMe());
        return new Panel("Microphone", new(980, 580))
        {
            Radius = Corner.Panel,
            Shadow = Shadow.Popup,
            At = new(0, 20),
            Children =
            {
                new Badge("Sign", Icon.None, Tone.Brand, 190) { Picture = "emoji_microphone" }.PlacedAt(Anchors.Top),
                new Text("Title", TypeSize.PanelTitle) { Key = "permission_microphone", Anchors = Anchors.Top, At = new(0, -130), Size = new(860, 90) },
                new Text("Text", TypeSize.Help) { Key = "permission_microphone_why", IsForReading = true, Colour = Palette.SoftInk, Anchors = Anchors.Top, At = new(0, -240), Size = new(800, 160) },
                go,
            },
        }.With(new PermissionScreenView { Button = go.Button });
    }
}
