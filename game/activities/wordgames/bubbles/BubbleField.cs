using System.Numerics;
using App.BubblePopper.Scripts.Game;
using App.Services.Content;
using App.UI.Kit;
using App.Utilities;
using Zerin.Engine;

namespace App.Activities.WordGames.Bubbles;

/// <summary>All bubbles: they drift, bounce off the edges, off each other and off the friend in the corner, and never get slower.</summary>
internal sealed class BubbleField : Component
{
    private const float Speed = 1.6f;
    private const float RisingSpeed = 4.6f;
    private const int MostToys = 6;
    private const int TriesForAPlace = 12;
    private const float Touching = 2 * BubblePopperBubbleView.Radius;

    // Buttons lie in the upper left corner, beside each other on a narrow screen. A bubble over them could not be popped.
    private const float ButtonsRoom = 1.7f;
    private const float WideScreen = 1800;

    // The rounds' numbers stand at the upper edge, and would hide the picture below them.
    private const float NumbersRoom = 1;

    private const float FriendsRadius = 1.55f;

    // His middle, from the lower right corner.
    private static readonly Vector2 FriendsPlace = new(-1.8f, 2);

    private readonly List<BubblePopperBubbleView> _bubbles = [];
    private Rect _walls;
    private Vector2 _friend;
    private bool _isMoving;

    public event Action<BubblePopperBubbleView>? OnTap;

    public IEnumerable<BubblePopperBubbleView> Visible => _bubbles.Where(static bubble => bubble.IsVisible);

    /// <summary>They are made once; each phase uses them again.</summary>
    public void Build(int count, Sprite? balloon)
    {
        var view = Camera.Main.View;
        _walls = Screen.Width >= WideScreen
            ? new(view.X + ButtonsRoom, view.Y, view.Width - ButtonsRoom, view.Height - NumbersRoom)
            : view with { Height = view.Height - ButtonsRoom };
        _friend = new Vector2(view.Right, view.Bottom) + FriendsPlace;
        for (var i = 0; i < count; i++)
        {
            var bubble = BubblePopperBubbleView.Make(balloon, i);
            bubble.OnTap += tapped => OnTap?.Invoke(tapped);
            _bubbles.Add(bubble);
            Node.Children.Add(bubble.Node);
        }
    }

    /// <summary>Gives each word a bubble and each bubble a place.</summary>
    public void Deal(IReadOnlyList<string> words, LoadedAssets pictures)
    {
        Keep(static _ => false);
        var free = _bubbles.ToList();
        DataUtilities.Shuffle(free);
        foreach (var (number, word) in words.Index())
        {
            free[number].Place = FindPlace();
            free[number].Velocity = Speed * WayToMiddle(free[number].Place);
            free[number].Appear(word, pictures.Get<Sprite>(word), number * Motion.BetweenPopIns / 2);
        }

        _isMoving = true;
    }

    /// <summary>Bubbles to play with, while nothing is asked. In one of them sits a friend.</summary>
    public void Rise(string friend, Sprite? picture)
    {
        foreach (var (number, bubble) in _bubbles.Take(MostToys).Index())
        {
            bubble.Place = new(Dice.Float(_walls.Left + Touching, _friend.X - FriendsRadius - Touching), _walls.Bottom - Dice.Float(1, 4) * BubblePopperBubbleView.Radius);
            bubble.Velocity = RisingSpeed * Vector2.Normalize(new(Dice.Float(-0.4f, 0.4f), 1));
            bubble.Appear(number == 0 ? friend : "", number == 0 ? picture : null, 0);
        }

        _isMoving = true;
    }

    /// <summary>The others vanish, and these stand still.</summary>
    public void Keep(Func<BubblePopperBubbleView, bool> isWanted)
    {
        _isMoving = false;
        foreach (var bubble in Visible.Where(bubble => !isWanted(bubble)).ToArray())
        {
            bubble.Vanish();
        }
    }

    protected override void OnUpdate()
    {
        if (!_isMoving)
        {
            return;
        }

        for (var i = 0; i < _bubbles.Count; i++)
        {
            if (!_bubbles[i].IsVisible)
            {
                continue;
            }

            _bubbles[i].Place += _bubbles[i].Velocity * Time.DeltaTime;
            BounceOffWalls(_bubbles[i]);
            BounceOffFriend(_bubbles[i]);
            for (var j = 0; j < i; j++)
            {
                if (_bubbles[j].IsVisible)
                {
                    BounceOffEachOther(_bubbles[i], _bubbles[j]);
                }
            }
        }
    }

    private void BounceOffWalls(BubblePopperBubbleView bubble)
    {
        var (place, velocity, inside) = (bubble.Place, bubble.Velocity, _walls.Grown(-BubblePopperBubbleView.Radius));
        if ((velocity.X < 0 && place.X < inside.Left) || (velocity.X > 0 && place.X > inside.Right))
        {
            velocity.X = -velocity.X;
        }

        if ((velocity.Y < 0 && place.Y < inside.Bottom) || (velocity.Y > 0 && place.Y > inside.Top))
        {
            velocity.Y = -velocity.Y;
        }

        if (velocity != bubble.Velocity)
        {
            bubble.Velocity = velocity;
            bubble.Bump(0.7f);
        }
    }

    private void BounceOffFriend(BubblePopperBubbleView bubble)
    {
        var way = Vector2.Normalize(bubble.Place - _friend);
        var approach = -Vector2.Dot(bubble.Velocity, way);
        if (approach > 0 && !IsBesideFriend(bubble.Place))
        {
            bubble.Velocity += 2 * approach * way;
            bubble.Bump(0.7f);
        }
    }

    private bool IsBesideFriend(Vector2 place) => Vector2.Distance(place, _friend) >= FriendsRadius + BubblePopperBubbleView.Radius;

    /// <summary>They swap what of their speed leads towards each other.</summary>
    private static void BounceOffEachOther(BubblePopperBubbleView one, BubblePopperBubbleView other)
    {
        var between = other.Place - one.Place;
        var distance = between.Length();
        if (distance is >= Touching or < 0.001f)
        {
            return;
        }

        var way = between / distance;
        var approach = Vector2.Dot(one.Velocity - other.Velocity, way);
        if (approach > 0)
        {
            one.Velocity = AtFullSpeed(one.Velocity - (approach * way), -way);
            other.Velocity = AtFullSpeed(other.Velocity + (approach * way), way);
            one.Bump(approach / Speed);
            other.Bump(approach / Speed);
        }
    }

    private static Vector2 AtFullSpeed(Vector2 velocity, Vector2 otherwise) =>
        Speed * (velocity.LengthSquared() > 0.0001f ? Vector2.Normalize(velocity) : otherwise);

    private Vector2 WayToMiddle(Vector2 place)
    {
        var way = _walls.Centre - place;

        // One that is there already has no way to go.
        return way.Length() > 0.01f ? Vector2.Normalize(way) : Vector2.UnitX;
    }

    /// <summary>Free if possible: after some tries any will do.</summary>
    private Vector2 FindPlace()
    {
        var (room, place) = (_walls.Grown(-1.1f * BubblePopperBubbleView.Radius), Vector2.Zero);
        for (var i = 0; i < TriesForAPlace; i++)
        {
            place = new(Dice.Float(room.Left, room.Right), Dice.Float(room.Bottom, room.Top));
            if (IsBesideFriend(place) && Visible.All(bubble => Vector2.Distance(bubble.Place, place) >= Touching))
            {
                break;
            }
        }

        return place;
    }
}
