namespace App.CoreServices.Webview;

/// <summary>Hears the messages of a page whose scheme and path are exactly these.</summary>
public interface IWebviewMessageHandler
{
    string GetScheme();

    string GetPath();

    void HandleMessage(Uri uri);
}
