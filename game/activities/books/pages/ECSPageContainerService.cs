using System.Numerics;
using App.Activities.Books.Pages;
using App.Activities.Books.Player;
using Zerin.BookPlayer.V3.Interfaces;
using Zerin.ECS.V1;
using Zerin.Engine;

namespace Zerin.BookPlayer.V3;

/// <summary>Puts each page where its state says: onto a side of the book, or away.</summary>
public sealed class ECSPageContainerService(
    IAppConfig appConfig, IECSBookPlayerAPIService book, IECSBookModelController model, IECSBookPlayerUIViewController hud, BookObjects objects) : IECSPageContainerService
{
    private readonly Dictionary<string, Func<Node, bool>> _places = new()
    {
        [Activation.Left] = model.MapToLeftPage,
        [Activation.Right] = model.MapToRightPage,
        [Activation.FrontCover] = model.MapToFrontCover,
        [Activation.FrontInsideCover] = model.MapToInsideFrontCover,
        [Activation.BackCover] = model.MapToBackCover,
        [Activation.BackInsideCover] = model.MapToInsideBackCover,
        [Activation.LeftAnimPage] = model.MaptoAnimatedPageRight,
        [Activation.RightAnimPage] = model.MapToAnimatedPageLeft,
    };

    private Page[] _pages = [];
    private bool _systemContainsBook;

    public bool Initialized { get; private set; }

    public void SystemStart(IECSTimelineState state)
    {
        _systemContainsBook = book.DoesSystemContainType("bookSettings");
        var children = book.EntitiesContainingType("parent").ToLookup(static child => child.Read("parent", "uuid"));
        _pages = [.. book.ContainerEntities.Select(container => MakePage(container, [.. children[container.Uuid]]))];
        if (_pages.Length > 0 && _systemContainsBook)
        {
            var settings = book.EntitiesContainingType("bookSettings")[0];
            model.OverrideBookDimensions((float)settings.NumberOrZero("bookSettings", "cover_width"), (float)settings.NumberOrZero("bookSettings", "cover_height"));
        }

        Initialized = true;
    }

    public void SystemUpdate(double time, IECSTimelineState state)
    {
        foreach (var page in _pages)
        {
            var now = page.Entity.State();
            if (_places.TryGetValue(now, out var put))
            {
                if (_systemContainsBook ? put(page.Node) : now == Activation.Right && hud.MapToUICamera(page.Node))
                {
                    page.PassOn(now);
                }
            }
            else if (_systemContainsBook ? page.Node.Parent is not null && !model.IsMappedToCover(page.Node) && page.Node.Active : hud.IsMappedToUICamera(page.Node))
            {
                TakeAway(page, now);
            }
        }
    }

    public void SystemEnd(IECSTimelineState state) { }

    private Page MakePage(Entity container, Entity[] children)
    {
        foreach (var child in children)
        {
            child.PrepareState();
        }

        container.SetState(Activation.Hidden);
        var node = new Node(container.Uuid) { Layer = _systemContainsBook ? appConfig.BookLayerName : appConfig.UILayerName, Active = false };
        node.SetParent(null);
        objects.Containers[container.Uuid] = node;
        return new(container, children, node);
    }

    /// <summary>It waits in the scene, unseen, until it is needed again.</summary>
    private void TakeAway(Page page, string now)
    {
        page.Node.Active = false;
        page.Node.SetParent(null, keepWorld: false);
        (page.Node.LocalPosition, page.Node.Scale) = (Vector3.Zero, Vector2.One);
        page.PassOn(now);
    }

    private sealed record Page(Entity Entity, Entity[] Children, Node Node)
    {
        public void PassOn(string state)
        {
            Node.Active = Entity.IsShowing();
            foreach (var child in Children)
            {
                child.SetState(state);
            }
        }
    }
}
