using App.Hamster.Scripts.Engine;
using App.Hamster.Scripts.Kivo;
using App.Startup.Scripts;
using App.UI.Kit;
using Zerin.Engine;
using Zerin.Navigation.Items;

[assembly: Scenes<App.Hamster.HamsterScene>]

namespace App.Hamster;

/// <summary>The hamster's room. What stands in it depends on the window and comes when the board is known.</summary>
public sealed class HamsterScene : IScenes
{
    public static void Register()
    {
        Samples.RegisterPage("Hamster", Build);
        Samples.RegisterPage("HamsterMapTest", HamsterMapTest.Build, static navigator => navigator.Push(new SceneNavigationItem("HamsterMapTest")));
    }

    private static IEnumerable<Node> Build()
    {
        var controls = new UiNode("Controls", new Canvas { Order = 50 });
        return
        [
            new Node("Camera", new Camera()),
            new Node("Ground", new HamsterGround { Size = Screen.Size, SortingLayer = Layers.Background }),
            controls,
            new Node("Room", new HamsterEntryPoint { Controls = controls }),
        ];
    }
}
