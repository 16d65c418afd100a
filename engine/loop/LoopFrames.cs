using R3;

namespace Zerin.Engine;

/// <summary>Lets observables count frames and measure time on the loop of the game that subscribes to them.</summary>
internal sealed class LoopFrames : FrameProvider
{
    /// <summary>The library keeps its defaults in static fields. These hold nothing, and ask the current game each time.</summary>
    public static void BecomeDefault()
    {
        ObservableSystem.DefaultFrameProvider = new LoopFrames();
        ObservableSystem.DefaultTimeProvider = new LoopTime();
        ObservableSystem.RegisterUnhandledExceptionHandler(
            static e => Log.Exception(e, "An error ended what an observable called; the game goes on."));
    }

    public override long GetFrameCount() => Game.Current.StepCount;

    public override void Register(IFrameRunnerWorkItem callback) => Game.Current.FrameWork.Add(callback);

    /// <summary>What the observables of one game do each step.</summary>
    internal sealed class Work
    {
        private readonly List<IFrameRunnerWorkItem> _items = [];
        private bool _goesOn;

        public void Add(IFrameRunnerWorkItem item) => _items.Add(item);

        public void Step()
        {
            var kept = 0;
            var count = _items.Count;
            for (var i = 0; i < _items.Count; i++)
            {
                var item = _items[i];
                if (i >= count || GoesOn(item))
                {
                    _items[kept++] = item;
                }
            }

            _items.RemoveRange(kept, _items.Count - kept);
        }

        private bool GoesOn(IFrameRunnerWorkItem item)
        {
            _goesOn = false;
            Guard.Run(
                static call => call.Work._goesOn = call.Item.MoveNext(Game.Current.StepCount), (Work: this, Item: item), "an observable");
            return _goesOn;
        }
    }
}
