using App.Account.Login;
using App.UI.Kit;

namespace App.Start;

/// <summary>Names the scenes that lead to web pages and back.</summary>
public static class ServiceScenes
{
    public static void Register()
    {
        Samples.RegisterPage(LoginScene.Name, LoginScene.Build);
        Samples.Register("Parents", ParentSample.Build);
    }
}
