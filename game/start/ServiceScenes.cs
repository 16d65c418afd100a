using App.Account;
using App.Login.Scripts;
using App.UI.Kit;

namespace App.CoreServices;

/// <summary>Names the scenes that lead to web pages and back.</summary>
public static class ServiceScenes
{
    public static void Register()
    {
        Samples.RegisterPage(LoginScene.Name, LoginScene.Build);
        Samples.Register("Parents", ParentSample.Build);
    }
}
