using App.KillSwitch.Scripts;
using App.OptionsMenu.Scripts;
using App.UI.Kit;
using Zerin.Engine;

namespace App.Account;

/// <summary>Names what is for parents: options, questions and the page for games that are too old.</summary>
internal static class ParentScreens
{
    public static void Register()
    {
        Samples.RegisterPage(OutOfDateMobile.SceneName, static () => [new Node("Camera", new Camera()), new Node("Out of date", new OutOfDateMobile())]);
        Assets.Register(OptionsMenuTemplate.Address, new NodeTemplate("OptionsMenu", OptionsMenuTemplate.Build));
        PromptTemplates.Register();
        Samples.Register("Options", OptionsSample.Build);
        Samples.RegisterPage("OptionsMenuTest", OptionsSample.BuildPage);
    }
}
