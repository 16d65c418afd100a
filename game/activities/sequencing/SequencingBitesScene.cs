using System.Numerics;
using App.Activities.Frame;
using App.Audio;
using App.Core.Startup;
using App.CoreServices.Logging;
using App.SequencingBites.Scripts.Engine;
using App.SequencingBites.Scripts.Engine.CutScene;
using App.SequencingBites.Scripts.Engine.TitleScreen;
using App.SequencingBites.Scripts.Kivo;
using App.UI.Kit;
using Zerin.Engine;
using Zerin.State;

[assembly: Scenes<App.Activities.Sequencing.SequencingBitesScene>]

namespace App.Activities.Sequencing;

/// <summary>A kitchen with a wonderful machine. Places are those of its drawing, 1920 x 1080.</summary>
public sealed class SequencingBitesScene : IScenes
{
    public const string Name = "SequencingBites";

    public static void Register() => SampleActivity.RegisterPage(Name, Build, "SEQUENCING_BITES");

    private static IEnumerable<Node> Build()
    {
        var background = new SpriteRenderer { SortingLayer = Layers.Background };
        var (picture, lever, tank) = (new RoundImageController { FrameSize = 2.5f }, new LeverController(), new FoodTankController());
        var (tiles, slots) = (new Node("Tiles") { LocalPosition = At(960, 826) }, new Node("Slots") { LocalPosition = At(903, 604) });
        var window = new UiNode("Window", new Clip()) { Size = new(3.8f, 4), LocalPosition = At(470, 320) };
        var machine = new Node("Machine", tank) { LocalPosition = At(960, 694) };
        var chips = new ChipsManager { TilesParent = tiles, SlotsParent = slots, TilesRoom = 11.6f, SlotsRoom = 12 };
        var layer = new Node("Game layer", chips)
        {
            Children =
            {
                new Node("Behind the window", new SpriteRenderer { Sprite = DrawRoom(), Order = 1 }) { LocalPosition = At(470, 316) },
                window,
                machine,
                new Node("Wanted", picture) { LocalPosition = At(960, 270) },
                new Node("Lever", lever) { LocalPosition = At(1590, 348) },
                slots,
                tiles,
            },
        };
        var stage = new Node("Stage") { LocalPosition = new(0, -4.1f, 0) };
        var title = new SequencingBitesTitleController
        {
            DimBackground = new SpriteRenderer { Sprite = Sprite.Draw(64, 64, static pen => pen.Fill(Outline.Box(new(0, 0, 64, 64)), Palette.Dim)), Order = 100 },
            TitleImage = new SpriteRenderer { Order = 101 },
        };
        var game = new SequencingBitesGame
        {
            AudioPlayer = GlobalContext.Need<IAudioPlayer>(),
            LogService = GlobalContext.Need<LogService>(),
            ChipsManager = chips,
            RoundImageController = picture,
            LeverController = lever,
            FoodTank = tank,
            PetWindowParent = window,
            BackgroundImageRenderer = background,
            GameLayer = layer,
            MachineParent = machine,
            TitleController = title,
            CutSceneController = new CutSceneController { GameLayer = layer, PetParent = stage },
        };
        yield return new Node("Camera", new Camera());
        yield return new Node("Kitchen", background);
        yield return layer;
        yield return stage;
        yield return new Node("Title", title)
        {
            Children = { new Node("Dim", title.DimBackground) { Scale = new(50) }, new Node("Picture", title.TitleImage) },
        };
        yield return new Node("Game", game, game.CutSceneController, new SequencingBitesActivity { Game = game });
    }

    private static Vector3 At(float x, float y) => new((x - 960) / 100, (540 - y) / 100, 0);

    private static Sprite DrawRoom() => Sprite.Draw(380, 400, static pen =>
        pen.Fill(Outline.Box(new(4, 4, 372, 392), 120), Ink.Down(0, 400, Colour.Hex("#BFE9FF"), Colour.Hex("#7CC4EE"))));
}
