using App.Account;
using App.Services.Content;
using App.Shared.SkeletonAssets.Scripts;
using Google.Protobuf;
using Kivo.Api;
using Zerin.Engine;

namespace App.TicketTown.Map;

/// <summary>A pet that sits in the town and is glad about everybody who comes by.</summary>
internal sealed class TownPet : Component
{
    private static readonly string[] Resting = ["idleRelaxed01", "idleRelaxed02", "idleRelaxed01", "idleRelaxed03"];

    private readonly LoadedAssets _assets = new();
    private Skeleton? _figure;

    public required IApi Api { get; init; }

    public required ProfileModel Family { get; init; }

    /// <summary>As the pet park knows it.</summary>
    public required string Kind { get; init; }

    public required string Coat { get; init; }

    public required int Order { get; init; }

    /// <summary>Gives way to the pet of the child, once it has one.</summary>
    public bool StandsIn { get; init; }

    public void Celebrate()
    {
        if (_figure is not null)
        {
            _figure.Set(0, "celebrate", loop: false);
            Rest(_figure);
        }
    }

    protected override void OnCreate() => Loop.Forget(Appear(Token));

    protected override void OnDestroy() => _assets.Release();

    private async Task Appear(CancellationToken ct)
    {
        var own = StandsIn ? await FindOwn().WaitAsync(ct) : null;
        var (kind, coat) = own is { Details: { } details } && Assets.Exists($"zivozaz_{own.InventoryLabel}_{details.Color}") ? (own.InventoryLabel, details.Color) : (Kind, Coat);
        var (skeleton, atlas, page) = ($"zivozaz_{kind}_skeleton", $"zivozaz_{kind}_atlas", $"zivozaz_{kind}_{coat}");
        if (!Assets.Exists(skeleton))
        {
            return;
        }

        await Task.WhenAll(_assets.LoadAll<TextAsset>([skeleton, atlas], ct), _assets.LoadAll<Texture>([page], ct));
        if (_assets.Get<TextAsset>(skeleton) is { } bones && _assets.Get<TextAsset>(atlas) is { } parts && _assets.Get<Texture>(page) is { } fur)
        {
            _figure = new DefaultSkeletonGenerator().CreateSkeletonObject(bones, parts, [fur], new Material(), null);
            _figure.Order = Order;
            _figure.Node.SetParent(Node, keepWorld: false);
            Rest(_figure);
        }
    }

    /// <summary>Null for a child without a pet, and when nobody answers.</summary>
    private async Task<PsInventory.ProfileInventoryItem?> FindOwn()
    {
        try
        {
            var request = new PsPet.GetActivePetRequest { ProfileUuid = Family.ActiveProfileUuid ?? "" };
            var reply = await Api.RequestProtobuf<PsPet.GetActivePetResponse>(
                "pet_get_active", request.ToByteArray(), RequestArgs.Usual with { HandlesRefusal = true }, isCritical: false);
            return reply.Pet;
        }
        catch (Exception e) when (e is not OperationCanceledException)
        {
            Log.Info($"No pet of the child waits in the town: {e.Message}");
            return null;
        }
    }

    private static void Rest(Skeleton figure)
    {
        foreach (var animation in Resting)
        {
            figure.Add(0, animation, loop: false);
        }

        figure.Add(0, Resting[0], loop: true);
    }
}
