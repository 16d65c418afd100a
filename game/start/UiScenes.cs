using App.Account.Hud;
using App.Account.Terms;
using App.AccountActionItems.Scripts;
using App.Loading;
using App.UI.Buttons;
using App.UI.ErrorPage;
using App.UI.Errors;
using App.UI.Kit;
using App.UI.Loading;
using App.UI.Pages;
using App.UI.ParentGate;
using App.UI.Popups;
using Zerin.Engine;

namespace App.Start;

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
