using App.LearningPath.Path.Scenes;
using App.LearningPath.Scripts;
using App.LearningPath.Scripts.NodeTypes.Components;
using App.UI.Kit;
using Zerin.Engine;

namespace App.LearningPath.Path.Nodes;

/// <summary>
/// What is seen of an activity on the path: green with its stars when it is done, yellow and breathing when it is next,
/// else grey. A locked one shakes its head. While a chest waits nothing is next but the chest.
/// </summary>
internal sealed class PlaceLook : Component
{
    private const int StarsInAll = 3;
    private const float StarSize = 46;
    private const int FirstStarMs = 700;
    private const int BetweenStarsMs = 250;

    // The drawing's disc lies above its middle, to leave room for what is below.
    private const float Lower = -0.06f;

    private readonly Zerin.Engine.Node _disc = new("Disc");
    private readonly SpriteRenderer _picture = new() { Order = PathOrder.Places };
    private readonly TapMe _breath = new();
    private Zerin.Engine.Node? _stars;
    private int _earned;
    private Sprite? _now;
    private Sprite? _locked;

    public required LearningPathAssets Assets { get; init; }

    public required ActivityComponent Activity { get; init; }

    public required LearningPathInputModel Input { get; init; }

    protected override void OnCreate()
    {
        _disc.LocalPosition = new(0, Lower, 0);
        Node.Children.Add(_disc);
        if (Activity.IsCurrent && !Activity.IsComplete)
        {
            _disc.Add(_breath);
            Input.AddListener(GiveWayToChest);
        }
        else if (!Activity.IsComplete)
        {
            Node.Add(new ClosedPlace { Disc = _disc });
        }

        Loop.Forget(ShowDisc());
    }

    protected override void OnDestroy() => Input.RemoveListener(GiveWayToChest);

    /// <summary>Answers the finger.</summary>
    public void Press() => _disc.Punch(new(0.12f, -0.12f), 0.3f, vibrato: 6);

    private async Task ShowDisc()
    {
        (var done, _now, _locked) = await Assets.NodeSprites;
        _picture.Sprite = Activity.IsComplete ? done : Activity.IsCurrent && !Input.FocusOnPrize ? _now : _locked;
        _disc.Add(_picture);
    }

    private void GiveWayToChest(GameplayData state)
    {
        if (_breath.Enabled == state.FocusOnPrize)
        {
            _breath.Enabled = !state.FocusOnPrize;
            _picture.Sprite = state.FocusOnPrize ? _locked : _now;
            Press();
        }
    }

    /// <summary>Puts the stars below the place. New ones land one after the other, so that the child sees what it has won.</summary>
    public void ShowStars(int earned, bool areNew)
    {
        if (earned == _earned)
        {
            return;
        }

        _stars?.Destroy();
        (_stars, _earned) = (new("Stars"), earned);
        Node.Children.Add(_stars);
        for (var i = 0; i < StarsInAll; i++)
        {
            var star = new Zerin.Engine.Node("Star", new StarDrawing { IsOn = i < earned, Size = new(StarSize), Order = PathOrder.Places })
            {
                LocalPosition = new((i - 1) * 0.46f, i == 1 ? -0.92f : -0.84f, 0),
            };
            _stars.Children.Add(star);
            if (areNew && i < earned)
            {
                Loop.Forget(Land(star, i));
            }
        }
    }

    private async Task Land(Zerin.Engine.Node star, int number)
    {
        star.Active = false;
        await Loop.Delay(FirstStarMs + (number * BetweenStarsMs), Token);
        star.Active = true;
        star.Scale = new(2.2f);
        UiSounds.Play($"sound_star_{number + 1}");
        star.ScaleTo(1, 0.35f).Eased(Ease.BackOut, 1.4f);
    }
}
