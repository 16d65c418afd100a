using App.Activities.Frame;
using App.Core.Startup;
using App.UI.Kit;
using App.ZuvudAzazova.Scripts.Engine;
using App.ZuvudAzazova.Scripts.Kivo;
using Zerin.Engine;

[assembly: Scenes<App.Activities.Tracing.TracingScene>]

namespace App.Activities.Tracing;

/// <summary>A word on a large sheet, and the friend who is led along its strokes.</summary>
public sealed class TracingScene : IScenes
{
    private const float Edge = 48;

    public static void Register() => SampleActivity.RegisterPage("MRT", Build, "TRACING");

    private static IEnumerable<Node> Build()
    {
        var (sheet, friend, guide, voice) = (new WordSheet(), new KnobAnimationController(), new StrokeGuide(), new StrokeVoice());
        var ground = new TracingGround { Size = Screen.Size, SortingLayer = Layers.Background };
        var (reward, rainbow) = (new PictureReward(), new RainbowCelebration());
        var checkmark = new RoundButton("Finish", Icon.Check, RoundButton.MainSize) { Tone = Tone.Go, Active = false }
            .PlacedAt(Anchors.BottomRight, new(-Edge - (RoundButton.MainSize / 2), Edge + (RoundButton.MainSize / 2))).With(new TapMe());
        var controls = new UiNode("Controls", new Canvas { Order = 10 }) { Children = { reward, checkmark } };
        return
        [
            new Node("Camera", new Camera()),
            new Node("Ground", ground),
            new Node("Rainbow", rainbow),
            new Node("Word", sheet),
            new Node("Guide", guide),
            new Node("Knob", friend) { Active = false },
            controls,
            new Node("Game", new MRTEntryPoint
            {
                Sheet = sheet,
                Manager = new MrtLetterManager { Friend = friend, Guide = guide, Voice = voice },
                Ground = ground,
                Reward = reward,
                Rainbow = rainbow,
                Checkmark = checkmark,
                Controls = controls,
            }, voice),
        ];
    }
}
