using System.Globalization;
using System.Numerics;
using App.Activities.Books.Pages;
using Zerin.BookPlayer.V3;
using Zerin.BookPlayer.V3.Interfaces;
using Zerin.Engine;
using Zerin.TorvikIoc.Core.V1;

namespace App.Activities.Books.Pictures;

/// <summary>A thing hops when the story speaks of it, and some come or go while their page is open. Its pose follows from the clock, as everything in a book does.</summary>
public sealed class LivingPictures : Component
{
    private const double HopSeconds = 0.55;
    private const float HopHeight = 0.16f;

    private const double PopSeconds = 0.35;

    // Whoever takes the place of another picture of himself is seen from the first moment on.
    private const float SmallestPop = 0.85f;

    private (Node Node, double[] Moments, double From, double Until)[]? _things;

    [Inject]
    private IECSBookPlayerAPIService Book { get; set; } = null!; // The container fills all three.

    [Inject]
    private IECSTimelineController Clock { get; set; } = null!;

    [Inject]
    private BookObjects Objects { get; set; } = null!;

    protected override void OnLateUpdate()
    {
        if (Objects.Pictures.Count == 0)
        {
            return;
        }

        _things ??= [..
            from thing in Book.EntitiesContainingType("thing", "image")
            let moments = Read(thing.Read("thing", "moves"))
            let comes = Read(thing.Read("thing", "from")).FirstOrDefault()
            let goes = Read(thing.Read("thing", "until")).FirstOrDefault(double.MaxValue)
            select (Objects.Pictures[thing.Uuid], moments, comes, goes)];
        var (isPlaying, time) = (Clock.CurrentState == TimelineState.Play, Clock.GetTimeValue());
        foreach (var (node, moments, from, until) in _things)
        {
            // Whoever looks at a page in peace sees how it ends.
            if (isPlaying ? time < from || time >= until : until < double.MaxValue)
            {
                node.Scale = Vector2.Zero;
            }
            else if (isPlaying && from > 0 && time < from + PopSeconds)
            {
                node.Scale = new(Pop((float)((time - from) / PopSeconds)));
            }
            else if (isPlaying)
            {
                Pose(node, moments, time);
            }
            else if (node.Scale == Vector2.Zero)
            {
                node.Scale = Vector2.One;
            }
        }
    }

    private static double[] Read(string? moments) =>
        [.. (moments ?? "").Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(static moment => double.Parse(moment, CultureInfo.InvariantCulture))];

    /// <summary>A little too large, then back.</summary>
    private static float Pop(float share) => float.Lerp(SmallestPop, 1, MathF.Sin(share * MathF.PI * 0.62f) / MathF.Sin(MathF.PI * 0.62f));

    private static void Pose(Node node, double[] moments, double time)
    {
        var begun = Array.FindLast(moments, moment => moment <= time);
        var share = begun > 0 ? (float)((time - begun) / HopSeconds) : 1;
        if (share >= 1)
        {
            node.Scale = Vector2.One;
            return;
        }

        // It bends its knees, stretches, and lands softly.
        var (swing, fade) = (MathF.Sin(share * 3 * MathF.PI), 1 - share);
        node.Scale = new(1 + (HopHeight * 0.6f * swing * fade), 1 - (HopHeight * swing * fade));
    }
}
