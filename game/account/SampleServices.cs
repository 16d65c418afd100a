using App.CoreServices.Identity;
using App.CoreServices.Logging;
using App.Utilities;
using Kivo.Analytics;
using Kivo.Api;
using Zerin.Navigation;
using Zerin.State;

namespace App.Account;

/// <summary>What screens need that are looked at by themselves: services without a server and without a family.</summary>
internal static class SampleServices
{
    /// <summary>Changes nothing in the started game.</summary>
    public static void Start()
    {
        var services = GlobalContext.Context;
        if (services.Find<Navigator>() is not null)
        {
            return;
        }

        var (endpoints, identity) = (new ApiData(new Dictionary<string, Resource>()), new IdentityModel());
        IApi api = new Api(endpoints, identityModel: identity);
        var analytics = new AnalyticService(api, endpoints, new CrashlyticsService());
        var account = new AccountModel(api, analytics, identity);
        services.Bind<Navigator>(new Navigator());
        services.Bind<IApi>(api);
        services.Bind<ApiUrl>(new ApiUrl());
        services.Bind<IdentityModel>(identity);
        services.Bind<AnalyticService>(analytics);
        services.Bind<AccountModel>(account);
        services.Bind<LogService>(new LogService(api, account));
    }
}
