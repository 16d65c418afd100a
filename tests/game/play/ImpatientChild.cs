/*
 * Turns a seeded Random into the taps, drags, keys, typing and focus changes of a restless player,
 * all sent through GameDriver. Play repeats a deed, a pause and a look: DoSomething draws the
 * deed, the place finders choose where it lands, and Look compares a text summary of the scene
 * with the last one. When the summary stays the same for too long, TryEverything taps the
 * touchable things in turn. Fumble can also be called alone, and then nothing watches for a
 * standstill.
 */
using System.Globalization;
using System.Numerics;
using Zerin.Engine;

namespace Kivo.Tests.Play;

/// <summary>
/// Taps, taps twice, drags and types without waiting for anything, with one finger or two, mostly on what can be touched.
/// The same seed does the same. Complains when nothing that it does changes anything any more.
/// </summary>
internal sealed class ImpatientChild(GameDriver game, Random random)
{
    private const double PatienceSeconds = 30;

    private static readonly Key[] Keys = Enum.GetValues<Key>();
    /// <summary>
    /// Made once and shared by all instances, so a skill that keeps state carries it from one child
    /// to the next.
    /// </summary>
    private static readonly ISkill[] Skills = MakeSkills();

    /// <summary>
    /// The arrow that is down now, or null. It outlasts single deeds; the next PressKey lets it go.
    /// </summary>
    private Key? _arrow;
    private string _seen = "";
    private double _seenSince;

    public static ISkill[] MakeSkills() =>
    [
        .. typeof(ISkill).Assembly.GetTypes().Where(static type => type.IsClass && type.IsAssignableTo(typeof(ISkill)))
            .Select(static type => (ISkill)Activator.CreateInstance(type)!), // A class that can't be made throws.
    ];

    public void Play(int deeds)
    {
        for (var i = 0; i < deeds; i++)
        {
            DoSomething();
            game.Run(random.NextDouble() < 0.1 ? 2 : random.NextDouble() * 0.3);
            Look();
        }
    }

    /// <summary>Small hands: a second finger that joins in, or a drag right after a click. The back button is spared.</summary>
    public void Fumble()
    {
        if (random.Next(2) == 0)
        {
            game.Click(Somewhere());
            game.Run(random.NextDouble() * 0.4);
            Stroke(InputState.Mouse);
        }
        else
        {
            UseTwoFingers();
        }
    }

    private void DoSomething()
    {
        // The ranges are weights out of 22: 7 for a tap on a thing, 3 for a tap anywhere, 3 for a
        // skill, 1 for typing and so on. Moving a border changes what a given seed does.
        switch (random.Next(22))
        {
            case < 7:
                game.Click(Something());
                break;
            case < 10:
                game.Click(Anywhere());
                break;
            case < 12:
                var place = Something();
                game.Click(place);
                game.Click(place);
                break;
            case < 14:
                game.Drag(Something(), Anywhere());
                break;
            case < 17:
                // Exists stops at the first skill that returns true, so no second one acts in the
                // same deed. Where none fits, a plain tap takes its place.
                if (!Array.Exists(Skills, skill => skill.Use(game)))
                {
                    game.Click(Something());
                }

                break;
            case 17:
                PressKey();
                break;
            case 18 or 19:
                Fumble();
                break;
            case 20:
                game.Type(random.Next(2030).ToString(CultureInfo.InvariantCulture));
                break;
            default:
                game.Focus(false);
                game.Focus(true);
                break;
        }
    }

    /// <summary>An arrow stays down while other things happen.</summary>
    private void PressKey()
    {
        if (_arrow is { } held)
        {
            _arrow = null;
            game.LetGo(held);
        }
        else if (random.Next(2) == 0)
        {
            _arrow = random.Next(3) == 0 ? Key.Left : Key.Right;
            game.Hold(_arrow.Value);
        }
        else
        {
            game.Key(Keys[random.Next(Keys.Length)]);
        }
    }

    private void UseTwoFingers()
    {
        // Either the mouse and finger 1, or fingers 1 and 2: the two always differ, as each is
        // pressed and released by itself.
        var (first, second) = random.Next(2) == 0 ? (InputState.Mouse, 1L) : (1L, 2L);
        var ((from, to), beside) = (FindWay(), Somewhere());
        game.Press(from, first);
        game.Move(Vector2.Lerp(from, to, random.NextSingle()), first);
        game.Press(beside, second);
        game.Run(random.NextDouble() * 0.2);
        game.Move(to, first);
        game.Move(Somewhere(), second);
        var (goes, stays) = random.Next(2) == 0 ? (first, second) : (second, first);
        game.Release(Somewhere(), goes);
        if (random.Next(2) == 0)
        {
            // The one that stays goes on, and the other one comes back.
            game.Run(random.NextDouble() * 0.2);
            // Stroke presses this finger anew, so it has to be up already, while the other one is
            // still down.
            Stroke(goes);
        }

        game.Release(Somewhere(), stays);
    }

    private void Stroke(long finger)
    {
        var (from, to) = FindWay();
        game.Press(from, finger);
        // With 4 steps the finger passes 0.25, 0.5, 0.75 and 1 of the way, so the last move lands
        // on the target. Without the cast, whole-number division would keep it at the start until
        // then.
        for (var (i, steps) = (1, random.Next(2, 15)); i <= steps; i++)
        {
            game.Move(Vector2.Lerp(from, to, i / (float)steps), finger);
        }

        game.Release(to, finger);
    }

    /// <summary>From one thing to another, or right across the screen, as one turns a page.</summary>
    private (Vector2 From, Vector2 To) FindWay()
    {
        if (random.Next(2) == 0)
        {
            return (Somewhere(), Somewhere());
        }

        var (left, right) = (Screen.Size * new Vector2(0.3f, 0.4f), Screen.Size * new Vector2(0.75f, 0.5f));
        return random.Next(2) == 0 ? (left, right) : (right, left);
    }

    private Vector2 Somewhere()
    {
        // Draws again while the place has X up to 12 % of the width and Y from 80 % of the height.
        // On a screen of 1000 by 500, (100, 450) is refused, but (100, 300) and (200, 450) are
        // taken. Two draws in three are Anywhere, so it gets out even if the only touchable thing
        // lies in that corner.
        while (true)
        {
            var place = random.Next(3) > 0 ? Anywhere() : Something();
            if (place.X > Screen.Width * 0.12f || place.Y < Screen.Height * 0.8f)
            {
                return place;
            }
        }
    }

    private Vector2 Anywhere() => Screen.Size * new Vector2(random.NextSingle(), random.NextSingle());

    private Vector2 Something()
    {
        // Things off the screen are left out. If none remains, any point will do.
        var places = Touchables().Select(GameDriver.PlaceOf)
            .Where(static place => place is { X: >= 0, Y: >= 0 } && place.X < Screen.Width && place.Y < Screen.Height)
            .ToArray();
        return places.Length == 0 ? Anywhere() : places[random.Next(places.Length)];
    }

    /// <summary>
    /// A node with both a button and an enabled collider comes twice, and is drawn twice as often.
    /// </summary>
    private static IEnumerable<Node> Touchables() =>
        Scene.FindAll<Button>().Select(static button => button.Node)
            .Concat(Scene.FindAll<Collider>().Where(static collider => collider.Enabled).Select(static collider => collider.Node));

    private void Look()
    {
        var seen = WhatIsSeen();
        if (seen != _seen)
        {
            (_seen, _seenSince) = (seen, Time.Now);
        }
        else if (Time.Now - _seenSince > PatienceSeconds)
        {
            // This leaves _seen as it was, so the next Look still notices what the taps have
            // changed.
            TryEverything();
            _seenSince = Time.Now;
        }
    }

    private void TryEverything()
    {
        // The places are fixed before the first tap, as a tap may change the scene that is being
        // searched.
        foreach (var place in Touchables().Select(GameDriver.PlaceOf).ToArray())
        {
            game.Click(place);
            game.Run(seconds: 1);
            if (WhatIsSeen() != _seen)
            {
                return;
            }
        }

        game.RunUntil(() => WhatIsSeen() != _seen, PatienceSeconds, "anything new, whatever is tapped,");
    }

    /// <summary>What a child would call the same: without the small movements of a picture that waits.</summary>
    private static string WhatIsSeen()
    {
        var texts = Scene.FindAll<Label>().Where(static label => label.IsActive).Select(static label => label.Text);
        var buttons = Scene.FindAll<Button>().Count(static button => button.Node.ActiveInTree);
        // Written in whole units below, so a view that drifts from 3.1 to 3.4 counts as the same.
        var view = Camera.Main.Node.Position;
        return string.Create(
            CultureInfo.InvariantCulture, $"{Scene.Active.Name} {view.X:0} {view.Y:0} {buttons} {string.Join('|', texts)}");
    }
}
