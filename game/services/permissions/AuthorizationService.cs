namespace App.CoreServices.Permissions;

/// <summary>
/// Hosts with permissions of their own look for it. The game has nothing to ask here: each of its pages that is for grown-ups
/// opens the gate itself.
/// </summary>
public class AuthorizationService
{
    /// <summary>Calls neither.</summary>
    public void ShowParentGate(Action onSuccess, Action onFailure) { }
}
