using App.CoreServices.Identity;
using BuildVariant.Scripts;
using Kivo.Api;

namespace Kivo.Tests.Services;

/// <summary>A game that has not started yet, with a client that talks to the real local service.</summary>
internal sealed class ServiceFixture : JudgedGame
{
    private readonly TestHome? _ownHome;

    public ServiceFixture(TestHome? home = null) : this(home ?? new TestHome(), home is null)
    {
    }

    private ServiceFixture(TestHome home, bool ownsHome) : base(devices => devices with { Folders = home.Folders })
    {
        Home = home;
        _ownHome = ownsHome ? home : null;
        BuildVariantSystem.Init().GetAwaiter().GetResult();
        Endpoints = Bootstrap.Bootstrap(
            "http://", home.Service.Domain, otpDomain: home.Service.Domain, cdnDomain: home.Service.Domain);
        Identity = new IdentityModel();
        Api = new Api.Api(Endpoints, identityModel: Identity);
        Api.OnApiError += (code, _, endpoint) => Events.Add($"{endpoint} refused with {code}");
        Api.OnClientError += (type, endpoint) => Events.Add($"{endpoint} failed with {type.Name}");
    }

    public TestHome Home { get; }
    public BootstrapApi Bootstrap { get; } = new();
    public ApiData Endpoints { get; }
    public IdentityModel Identity { get; }
    public Api.Api Api { get; }

    /// <summary>What the client told its listeners.</summary>
    public List<string> Events { get; } = [];

    /// <summary>Plays on until the task has ended.</summary>
    public T Await<T>(Task<T> task, double maxSeconds = 60)
    {
        Await((Task)task, maxSeconds);
        return task.GetAwaiter().GetResult();
    }

    public void Await(Task task, double maxSeconds = 60)
    {
        RunUntil(() => task.IsCompleted, maxSeconds, "the end of the call");
        task.GetAwaiter().GetResult();
    }

    public override void Dispose()
    {
        base.Dispose();
        _ownHome?.Dispose();
    }
}
