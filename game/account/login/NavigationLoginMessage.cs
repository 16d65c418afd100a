using System.Diagnostics.CodeAnalysis;

namespace App.Login.Scripts;

/// <summary>A page of the login that a link asks for.</summary>
[SuppressMessage("Style", "IDE1006", Justification = "Named like the values in the link.")]
public sealed record NavigationLoginMessage(string sceneToLoad, string customParams, string actionName);
