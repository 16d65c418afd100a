using App.CoreServices.Webview;
using App.UI.Pages;
using BuildVariant.Scripts;

namespace App.GenericError.Scripts;

/// <summary>Shows the page that the server has for failures which nobody foresaw.</summary>
public sealed class GenericErrorController : ServerPage
{
    protected override string Address => Addresses.ErrorPageUrl;

    protected override WebviewServiceArgs Look => new()
    {
        FontSize = 1,
        FontColor = BuildVariantSystem.WebviewTextColor,
        BarColor = BuildVariantSystem.WebviewBarColor,
    };
}
