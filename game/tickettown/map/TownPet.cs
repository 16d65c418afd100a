using App.Shared.SkeletonAssets.Scripts;
using Zerin.AssetManagement;
using Zerin.Engine;

namespace App.TicketTown.Map.Scripts;

/// <summary>A pet that sits in the town and is glad about everybody who comes by.</summary>
internal sealed class TownPet : Component
{
    private static readonly string[] Resting = ["idleRelaxed01", "idleRelaxed02", "idleRelaxed01", "idleRelaxed03"];

    private readonly LoadedAssets _assets = new();
    private Skeleton? _figure;

    /// <summary>As the pet park knows it.</summary>
    public required string Kind { get; init; }

    public required string Coat { get; init; }

    public required int Order { get; init; }

    public void Celebrate()
    {
        if (_figure is not null)
        {
            _figure.Set(0, "wag", loop: false);
            Rest(_figure);
        }
    }

    protected override void OnCreate() => Loop.Forget(Appear(Token));

    protected override void OnDestroy() => _assets.Release();

    private async Task Appear(CancellationToken ct)
    {
        var (skeleton, atlas, page) = ($"zivozaz_{Kind}_skeleton", $"zivozaz_{Kind}_atlas", $"zivozaz_{Kind}_{Coat}");
        if (!Assets.Exists(skeleton))
        {
            return;
        }

        await Task.WhenAll(_assets.LoadAll<TextAsset>([skeleton, atlas], ct), _assets.LoadAll<Texture>([page], ct));
        if (_assets.Get<TextAsset>(skeleton) is { } bones && _assets.Get<TextAsset>(atlas) is { } parts && _assets.Get<Texture>(page) is { } coat)
        {
            _figure = new DefaultSkeletonGenerator().CreateSkeletonObject(bones, parts, [coat], new Material(), null);
            _figure.Order = Order;
            _figure.Node.SetParent(Node, keepWorld: false);
            Rest(_figure);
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
