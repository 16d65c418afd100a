namespace App.LoginRouting;

/// <summary>Chooses the first screen of a signed-in family.</summary>
public class LoginRoutingService
{
    public void RouteToInitialScreen(string accountUuid) => throw new NotImplementedException();
}
