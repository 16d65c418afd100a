using App.Login.Scripts;
using App.ParentSection.Scripts;
using Zerin.Engine;

namespace App.CoreServices;

/// <summary>Names the scenes that lead to web pages and back.</summary>
public static class ServiceScenes
{
    public static void Register()
    {
        Scene.Register(LoginScene.Name, LoginScene.Build);
        Scene.Register(ParentSectionWebviewProxy.SceneName, ParentSectionWebviewProxy.BuildScene);
    }
}
