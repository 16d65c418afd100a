using App.AccountActionItems.Scripts;
using App.CoreServices.Webview;
using App.ErrorHandler.Scripts;
using App.GenericError.Scripts;
using App.Loading;
using App.ParentGate;
using App.Pressable.Scripts.Core;
using App.TCPopup.Scripts;
using App.UI.Kit;
using App.UI.Scripts;
using Zerin.Engine;

namespace App.UI;

/// <summary>Names the templates and scenes on which all screens stand.</summary>
public static class UiScenes
{
    public static void Register()
    {
        Layers.Register();
        Assets.Register(LoadingTemplate.Address, new NodeTemplate("LoadingScreen", LoadingTemplate.Build));
        Assets.Register(ErrorPopupTemplate.Address, new NodeTemplate("ErrorHandler", ErrorPopupTemplate.Build));
        Assets.Register(MessagePopupTemplate.Address, new NodeTemplate("MessagePopup", MessagePopupTemplate.Build));
        PressableTemplates.Register();
        Samples.RegisterPage(GenericErrorScene.Name, GenericErrorScene.Build);
        Samples.RegisterPage(TCPopupScene.Name, TCPopupScene.Build, static navigator => navigator.PushNamed("T&C_Popup", new ActionItemsNavArgs()));
        Samples.Register("Terms", TCPopupScene.BuildSample);
        Samples.Register("Kit", KitScene.Build);
        Assets.Register(ParentGateOpener.Address, new NodeTemplate("ParentGate", ParentGateTemplate.Build));
        Samples.Register("Hud", HudSample.Build);
        Samples.Register("Page", PageSample.Build);
        Samples.Register("Error", ErrorSample.Build);
        Samples.Register("Loading", static () => LoadingSample.Build(LoadingScreenType.DEFAULT));
        Samples.Register("LoadingIndicator", LoadingSample.BuildIndicator);
        Samples.Register("LoadingHamster", static () => LoadingSample.Build(LoadingScreenType.HAMSTER));
    }
}
