namespace App.CoreServices.Webview;

/// <summary>A page to open. Whoever asks for a protected one presents the parent gate first.</summary>
/// <param name="Path">The address without the parameters of the app.</param>
/// <param name="IsParentGateProtected">Only for grown-ups.</param>
public sealed record WebViewFeatureRequest(string Path, bool IsParentGateProtected);
