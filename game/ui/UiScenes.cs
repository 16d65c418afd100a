using App.Loading;
using App.UI.Kit;
using Zerin.Engine;

namespace App.UI;

/// <summary>Names the templates and scenes on which all screens stand.</summary>
public static class UiScenes
{
    public static void Register()
    {
        Layers.Register();
        Assets.Register(LoadingTemplate.Address, new NodeTemplate("LoadingScreen", LoadingTemplate.Build));
        Samples.Register("Kit", KitScene.Build);
    }
}
