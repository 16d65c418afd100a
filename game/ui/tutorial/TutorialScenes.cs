using App.Core.Startup;
using App.TutorialSequencer.Scripts;
using Zerin.Engine;

[assembly: Scenes<App.UI.Tutorial.TutorialScenes>]

namespace App.UI.Tutorial;

/// <summary>Names what a tutorial is made of.</summary>
public sealed class TutorialScenes : IScenes
{
    public static void Register()
    {
        Assets.Register("tutorial_dim", new NodeTemplate("Dim", DimController.Build));
        Assets.Register("guide_hand", new NodeTemplate("Guide", GuideController.Build));
    }
}
