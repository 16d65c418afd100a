/*
 * Keeps one system per key, and an array of keys that says which are updated and in what order.
 * SystemStart starts the first ten, UpdateSystems walks the array, and SystemEnd ends what is in
 * it then. Adding and removing copy the array, change the copy and go through ModifySystemOrder,
 * which ends what leaves and starts what joins. Requests from the orientation system take the same
 * way. The state last handed in is kept for systems that start or end between updates.
 */
using Zerin.BookPlayer.V3.Interfaces;

namespace Zerin.BookPlayer.V3;

/// <summary>
/// Updates the systems of an open book, each time in the same order. A way to read adds some and takes others out, also in
/// the middle of an update.
/// </summary>
public sealed class ECSSystemRunner(
    IECSBookPlayerImageService image,
    IECSBookSpreadService spread,
    IECSBookSinglePageService singlePage,
    IECSPageContainerService pageContainer,
    IECSBookPlayerHighlightSystemVC highlight,
    IECSBookPlayerAudioController audio,
    IECSBookFrontCoverService frontCover,
    IECSBookBackCoverService backCover,
    IECSBookPlayerAnimationService animation,
    IECSOrientationSystem orientation,
    IECSPageTurnService pageTurn,
    IECSBookPlayerReadWithPauseService readWithPause,
    IECSBookPlayerReplayPage replayPage,
    IECSBookAnimationService bookAnimation,
    IECSInputManagerSystem inputManager) : IECSSystemRunner
{
    // Turns are made up before the pages, which set all states back, and the covers look for the turns.
    private static readonly ECSystems[] StartOrder =
    [
        ECSystems.ORIENTATION, ECSystems.PAGECONTAINER, ECSystems.PAGETURN, ECSystems.BACKCOVER, ECSystems.FRONTCOVER,
        ECSystems.SPREAD, ECSystems.INPUTMANAGERSYSTEM, ECSystems.BOOKANIMATIONSERVICE, ECSystems.IMAGE, ECSystems.REPLAYPAGE,
    ];

    /// <summary>
    /// The same ten keys as in StartOrder, only arranged differently; keep both sets equal, or a
    /// system is updated without a start. The other five, such as AUDIO, have to be added.
    /// </summary>
    private static readonly ECSystems[] FirstUpdateOrder =
    [
        ECSystems.ORIENTATION, ECSystems.REPLAYPAGE, ECSystems.SPREAD, ECSystems.BOOKANIMATIONSERVICE, ECSystems.PAGETURN,
        ECSystems.FRONTCOVER, ECSystems.BACKCOVER, ECSystems.INPUTMANAGERSYSTEM, ECSystems.PAGECONTAINER, ECSystems.IMAGE,
    ];

    /// <summary>
    /// Each key of the enum needs an entry, as the lookups throw for a missing one.
    /// </summary>
    private readonly Dictionary<ECSystems, IECSSystem> _systems = new()
    {
        [ECSystems.IMAGE] = image,
        [ECSystems.SPREAD] = spread,
        [ECSystems.SINGLEPAGE] = singlePage,
        [ECSystems.PAGECONTAINER] = pageContainer,
        [ECSystems.HIGHLIGHT] = highlight,
        [ECSystems.AUDIO] = audio,
        [ECSystems.FRONTCOVER] = frontCover,
        [ECSystems.BACKCOVER] = backCover,
        [ECSystems.ANIMATION] = animation,
        [ECSystems.ORIENTATION] = orientation,
        [ECSystems.PAGETURN] = pageTurn,
        [ECSystems.READWITHPAUSE] = readWithPause,
        [ECSystems.REPLAYPAGE] = replayPage,
        [ECSystems.BOOKANIMATIONSERVICE] = bookAnimation,
        [ECSystems.INPUTMANAGERSYSTEM] = inputManager,
    };

    /// <summary>
    /// Replaced as a whole and not written into, because it may be the static FirstUpdateOrder
    /// itself.
    /// </summary>
    private ECSystems[] _updateOrder = [];
    private IECSTimelineState _state = new ECSTimelineState();

    public enum ECSystems
    {
        IMAGE = 0,
        SPREAD = 1,
        SINGLEPAGE = 2,
        PAGECONTAINER = 3,
        HIGHLIGHT = 4,
        AUDIO = 5,
        FRONTCOVER = 6,
        BACKCOVER = 7,

        /// <summary>The growth of highlights.</summary>
        ANIMATION = 8,
        ORIENTATION = 9,
        PAGETURN = 10,
        READWITHPAUSE = 11,
        REPLAYPAGE = 12,

        /// <summary>Covers and the book as a whole.</summary>
        BOOKANIMATIONSERVICE = 13,
        INPUTMANAGERSYSTEM = 14,
    }

    public void SystemStart(IECSTimelineState state)
    {
        // Subscribed before the loop below, so that requests made while systems start are heard
        // too.
        orientation.AddSystems += args =>
        {
            // AddSystemToOrder doesn't check this itself, and a key that stands twice in the order
            // is updated twice in each pass.
            if (!SystemExistInOrder(args.SystemName))
            {
                AddSystemToOrder(args.SystemName, args.IndexToAdd);
            }
        };
        orientation.RemoveSystems += args => RemoveSystemFromOrder(args.SystemName);
        _state = state;
        _updateOrder = FirstUpdateOrder;
        foreach (var key in StartOrder)
        {
            _systems[key].SystemStart(state);
        }
    }

    public void UpdateSystems(double time, IECSTimelineState state)
    {
        _state = state;
        // Reads the field anew at each step, so a change takes hold in the same pass: AUDIO,
        // appended to ten systems during the third's update, gets its own as the eleventh.
        for (var i = 0; i < _updateOrder.Length; i++)
        {
            _systems[_updateOrder[i]].SystemUpdate(time, state);
        }
    }

    public void SystemEnd(IECSTimelineState state)
    {
        _state = state;
        // Systems taken out earlier aren't met here; they were ended when they left.
        foreach (var key in _updateOrder)
        {
            _systems[key].SystemEnd(state);
        }
    }

    /// <summary>
    /// The check of the length is needed because TrueForAll is true for an empty array, which would
    /// count as ready before the start.
    /// </summary>
    public bool SystemsInitialized() => _updateOrder.Length > 0 && Array.TrueForAll(_updateOrder, key => _systems[key].Initialized);

    public void ModifySystemOrder(IECSystemRunnerArgs args)
    {
        var (before, after) = (_updateOrder, args.SystemOrder);
        // Compares as sets: from ORIENTATION, SPREAD, IMAGE to IMAGE, ORIENTATION, AUDIO, only
        // SPREAD is ended and only AUDIO started. A system that merely changes its place runs on.
        foreach (var key in before.Except(after))
        {
            _systems[key].SystemEnd(_state);
        }

        foreach (var key in after.Except(before))
        {
            _systems[key].SystemStart(_state);
        }

        // Comes last, so until the new systems have started SystemExistInOrder still answers for
        // the old order.
        _updateOrder = after;
    }

    public void RemoveSystemFromOrder(ECSystems key) => RemoveSystemsFromOrder([key]);

    public void RemoveSystemsFromOrder(IEnumerable<ECSystems> keys)
    {
        var order = _updateOrder.ToList();
        foreach (var key in keys)
        {
            order.Remove(key);
        }

        // One change for all keys together; a key that wasn't in the order has no effect.
        Change(order);
    }

    public void AddSystemToOrder(ECSystems key) => AddSystemToOrder(key, _updateOrder.Length);

    public void AddSystemToOrder(ECSystems key, int index)
    {
        var order = _updateOrder.ToList();
        // Throws unless the index is from 0 to the count; the count itself appends.
        order.Insert(index, key);
        Change(order);
    }

    public bool SystemExistInOrder(ECSystems key) => _updateOrder.Contains(key);

    private void Change(List<ECSystems> order) => ModifySystemOrder(new ECSystemRunnerArgs { SystemOrder = [.. order] });
}
