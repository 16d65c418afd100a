using App.GenericError.Scripts;
using App.Loading;
using App.Utilities;
using Zerin.Engine;
using Zerin.State;

namespace App.UI.ErrorPage;

public static class GenericErrorScene
{
    public const string Name = "GenericError";

    public static IEnumerable<Node> Build() =>
    [
        new Node("Camera", new Camera()),
        new Node("Generic error", new GenericErrorController
        {
            Addresses = GlobalContext.Need<ApiUrl>().External,
            LoadingScreen = GlobalContext.Need<ILoadingScreen>(),
        }),
    ];
}
