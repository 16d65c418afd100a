using App.Core.Startup;
using App.Examples.NavigationExample.Scripts;
using App.ParentGate.Example;
using App.UI.Kit;

[assembly: Scenes<App.Examples.SampleScenes>]

namespace App.Examples;

/// <summary>Small examples for those who build with the libraries of the game: <c>./play --scene StateExample</c>.</summary>
public sealed class SampleScenes : IScenes
{
    public static void Register()
    {
        Samples.Register("ParentGate", ParentGateExample.Build);
        Samples.Register("StateExample", StateExample.StateExample.Build);
        Samples.Register("NavigationExample", NavigationDemonstration.Build);
        NavigationDemonstration.RegisterPages();
    }
}
