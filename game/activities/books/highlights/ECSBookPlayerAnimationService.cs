using System.Numerics;
using App.Activities.Books.Highlights;
using App.Activities.Books.Pages;
using Zerin.BookPlayer.V3.Interfaces;

namespace Zerin.BookPlayer.V3;

/// <summary>Lets a word's box grow from the left for as long as the word is spoken.</summary>
public sealed class ECSBookPlayerAnimationService(IECSBookPlayerAPIService apiService, BookObjects objects) : IECSBookPlayerAnimationService
{
    // Nothing is to be seen of a box without any width.
    private const float LeastWidth = 0.02f;

    private Dictionary<string, HighlightedWord> _words = [];

    public bool Initialized { get; private set; }

    public void SystemStart(IECSTimelineState state)
    {
        _words = apiService.EntitiesContainingType("highlight", "transform").Select(HighlightedWord.Of).ToDictionary(static word => word.Entity.Uuid);
        Initialized = true;
    }

    public void SystemUpdate(double time, IECSTimelineState state)
    {
        foreach (var (uuid, box) in objects.Highlights)
        {
            if (state.CurrentState != TimelineState.Pause)
            {
                var isGrowing = state.CurrentState == TimelineState.Play;
                box.Scale = new Vector2(isGrowing ? MathF.Max(LeastWidth, _words[uuid].Time.ShareAt(time)) : 1, 1);
            }
        }
    }

    public void SystemEnd(IECSTimelineState state) => (_words, Initialized) = ([], false);
}
