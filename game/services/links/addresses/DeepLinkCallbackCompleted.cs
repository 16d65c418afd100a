namespace Zerin.Dabri.DeepLink;

/// <summary>Takes the address of a link.</summary>
public delegate void DeepLinkCallbackCompleted(string url);
