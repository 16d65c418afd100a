/*
 * Checks how a Skeleton plays animations, by stepping a game for a given time and comparing the
 * figure's Extent, or the events it raised, with values worked out by hand. Most tests share the
 * small arm figure built in the constructor; the last two turn SVG drawings into figures of their
 * own. Time passes only through Run, so a change to an entry or skin is followed by a Run before
 * the pose is measured.
 */
using System.Numerics;

namespace Zerin.Engine.Tests;

public sealed class SkeletonTests : IDisposable
{
    /// <summary>
    /// At rest the arm's picture, 10 by 100 with its pivot at the middle of its lower edge, stands
    /// on (10, 20) and covers (5, 20, 10, 100). Wave shifts the pivot to (15, 20) and turns the
    /// picture left, which gives (-85, 15, 100, 10). The expected values below rest on these
    /// numbers.
    /// </summary>
    private const string Arm = """
        {
          "bones": [{ "name": "body" }, { "name": "arm", "parent": "body", "at": [10, 20] }],
          "slots": [{ "name": "arm", "bone": "arm" }],
          "skins": { "default": { "arm": { "arm": {}, "fist": {} } }, "blue": { "arm": { "arm": { "region": "blue" } } } },
          "animations": {
            "wave": {
              "seconds": 0.5,
              "bones": { "arm": { "turn": [[0, 0], [0.5, 90, "Linear"]], "move": [[0, 5, 0]] } },
              "events": [[0, "up"], [0.25, "half"]]
            },
            "nod": { "seconds": 0.5, "bones": { "body": { "move": [[0, 0, 0], [0.5, 0, 50, "Linear"]] } } },
            "grab": { "seconds": 0.5, "slots": { "arm": { "picture": [[0, "arm"], [0.25, "fist"]] } } }
          }
        }
        """;

    private readonly Game _game = new(new Devices { Seed = 1 });
    private readonly Skeleton _figure;
    private readonly List<string> _heard = [];

    public SkeletonTests()
    {
        var pictures = new Dictionary<string, Sprite>
        {
            ["arm"] = Sprite.Draw(10, 100, static _ => { }, new(0.5f, 0)),
            ["fist"] = Sprite.Draw(30, 30, static _ => { }),
            ["blue"] = Sprite.Draw(20, 100, static _ => { }, new(0.5f, 0)),
        };
        _figure = new() { Data = SkeletonData.Build("arm", pictures, Arm) };
        // Makes the node a root of the scene, so that the game's steps reach the figure.
        new Node("Figure", _figure).SetParent(null);
    }

    public void Dispose() => _game.Dispose();

    [Fact]
    public void An_entry_completes_once_then_the_queued_one_starts_and_its_last_pose_holds()
    {
        // Listens before the first Set, so that the start of nod is heard too.
        _figure.EntryStarted += entry => _heard.Add($"start {entry.Animation}");
        _figure.Set(0, "nod", loop: false).Completed += () => _heard.Add("nod done");
        _figure.Add(0, "wave", loop: false).Completed += () => _heard.Add("wave done");
        // Nod lasts exactly this long, so its end and the start of wave must fall within the same
        // run.
        Run(0.5f);
        Assert.Equal(["start nod", "nod done", "start wave"], _heard);
        Run(2);
        // The range skips the three events checked above. Wave could have played four times in
        // these 2 seconds, but it must complete once.
        Assert.Equal("wave done", Assert.Single(_heard[3..]));
        // Turned by 90 degrees to the left, and the body is where it was before it nodded.
        Near(new(-85, 15, 100, 10), _figure.Extent);
        _figure.Clear(0);
        Run(0.1f);
        Near(new(-85, 15, 100, 10), _figure.Extent);
    }

    [Fact]
    public void A_replaced_or_cleared_entry_never_completes()
    {
        _figure.Set(0, "nod", loop: false).Completed += () => _heard.Add("first");
        _figure.Set(0, "nod", loop: false).Completed += () => _heard.Add("second");
        Run(0.3f);
        // Only 0.3 of nod's 0.5 seconds have passed here, so the second entry is cut off before
        // its end, just as the first was by the second Set.
        _figure.Clear(0);
        Run(1);
        Assert.Empty(_heard);
    }

    [Fact]
    public void After_a_looping_entry_the_next_waits_for_the_end_of_the_pass()
    {
        var nod = _figure.MakeCurrent("nod");
        // One full pass and 0.2 seconds of the next. The second pass ends at 1.0, so wave must
        // still wait at 0.95 and have started at 1.05.
        Run(0.7f);
        // Asking for the animation that is already playing gives back the same entry and does not
        // start it afresh.
        Assert.Same(nod, _figure.MakeCurrent("nod"));
        _figure.EntryStarted += entry => _heard.Add(entry.Animation);
        _figure.Add(0, "wave", loop: true);
        Run(0.25f);
        Assert.Empty(_heard);
        Run(0.1f);
        Assert.Equal(["wave"], _heard);
    }

    [Fact]
    public void A_higher_track_lies_over_a_lower_one_only_where_it_has_keys()
    {
        _figure.Set(0, "nod", loop: false);
        _figure.Set(1, "wave", loop: false);
        Run(1);
        // Nod on track 0 leaves the body raised by 50, and wave has keys for the arm alone, so the
        // arm's pose from wave is lifted from 15 to 65.
        Near(new(-85, 65, 100, 10), _figure.Extent);
    }

    [Fact]
    public void Moments_are_told_once_a_pass_and_the_clock_stands_still_while_hidden()
    {
        _figure.EventReached += (_, moment) => _heard.Add(moment);
        var wave = _figure.Set(0, "wave", loop: true);
        Run(0.9f);
        // The pass lasts 0.5 seconds, so the moments fall at 0, 0.25, 0.5 and 0.75, all before
        // 0.9.
        Assert.Equal(["up", "half", "up", "half"], _heard);
        var time = wave.Time;
        _figure.Node.Active = false;
        Run(1);
        Assert.Equal(time, wave.Time);
    }

    [Fact]
    public void A_pose_can_be_moved_by_hand_and_pictures_and_skins_change()
    {
        var grab = _figure.Set(0, "grab", loop: false);
        // With the entry's own clock stopped, only the assignments to Time move the pose. The
        // picture changes at 0.25, so 0.2 still shows the arm and 0.3 the fist.
        grab.TimeScale = 0;
        grab.Time = 0.2f;
        Run(0.1f);
        Near(new(5, 20, 10, 100), _figure.Extent);
        grab.Time = 0.3f;
        Run(0.1f);
        Near(new(-5, 5, 30, 30), _figure.Extent);
        grab.Time = 0;
        _figure.SetSkin("blue");
        Run(0.1f);
        // The blue skin puts a picture 20 wide in place of the arm's, so the left edge moves from
        // 5 to 0.
        Near(new(0, 20, 20, 100), _figure.Extent);
    }

    [Fact]
    public void A_moving_figure_allocates_nothing()
    {
        _figure.Set(0, "nod", loop: true);
        _figure.Set(1, "wave", loop: true);
        // The entries are made before measuring, so only the stepping counts. Both animations pass
        // their end several times, which covers the looping as well.
        Assert.Equal(0, Memory.TakenBy(() => Run(2)));
    }

    [Fact]
    public void Errors_name_the_skeleton()
    {
        // Duration answers 0 for an unknown animation, while Set throws.
        Assert.Equal(0, _figure.Duration("fly"));
        Assert.Contains("'arm' has no animation 'fly'", Assert.Throws<ArgumentException>(() => _figure.Set(0, "fly", true)).Message);
        var broken = Assert.Throws<FormatException>(static () => SkeletonData.Build(
            "leg", new Dictionary<string, Sprite>(), """{ "bones": [{ "name": "toe", "parent": "foot" }] }"""));
        Assert.Contains("'leg'", broken.Message);
        Assert.Contains("'foot'", broken.Message);

        using var page = Texture.Blank(1, 1);
        broken = Assert.Throws<FormatException>(() => SkeletonData.Build(
            "leg", """{ "pages": { "page": { "toe": [0, 0] } } }""", new Dictionary<string, Texture> { ["page"] = page }, "{}"));
        Assert.Contains("'leg'", broken.Message);
    }

    [Fact]
    public void A_drawing_becomes_a_figure_that_looks_like_it()
    {
        const string Drawing = """
            <svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 100 200">
              <g id="root" data-pivot="50 200" fill="#FF0000">
                <g id="body" data-pivot="50 150">
                  <rect x="30" y="100" width="40" height="100"/>
                  <g id="eye" data-pivot="50 50"><rect x="20" y="40" width="60" height="20"/></g>
                  <rect x="40" y="0" width="20" height="20"/>
                  <g id="balloon" data-pivot="50 0" display="none"><rect x="0" y="-40" width="100" height="40"/></g>
                </g>
              </g>
            </svg>
            """;
        var (atlas, skeleton) = SvgFigure.Read(Drawing).Write("""
            {
              "look": { "seconds": 1, "bones": { "eye": { "turn": [[0, 90]] } } },
              "fly": { "seconds": 1, "slots": { "balloon": { "picture": [[0, "balloon"]] } } }
            }
            """);
        var data = SkeletonData.Build("robot", atlas, new Dictionary<string, Texture>(), skeleton);
        // Eye lies between two shapes of body, so the later shape gets a slot of its own, body-2;
        // a single body slot could not keep the drawing order. Balloon has a slot although it is
        // hidden.
        Assert.Equal(["body", "eye", "body-2", "balloon"], data.Slots.Select(static slot => slot.Name));

        var figure = new Node("Robot", new Skeleton { Data = data }).Need<Skeleton>();
        // Each part keeps a pixel around it for its soft edge.
        Near(new(-31, -1, 62, 202), figure.Extent);
        figure.Node.SetParent(null);
        // The root's pivot (50, 200) becomes the origin and y points up, so the eye reaches from
        // -30 to 30 across. Turned upright it reaches only from -10 to 10, and the body, from -20
        // to 20, sets the width.
        figure.Set(0, "look", loop: false);
        Run(0.1f);
        Near(new(-21, -1, 42, 202), figure.Extent);
        figure.Set(0, "fly", loop: false);
        Run(0.1f);
        // The balloon spans -50 to 50 across and 200 to 240 up; with the soft edge the height runs
        // from -1 to 241.
        Near(new(-51, -1, 102, 242), figure.Extent);
    }

    [Fact]
    public void A_hidden_group_is_another_picture_for_its_place()
    {
        var (atlas, skeleton) = SvgFigure.Read("""
            <svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 100 100">
              <g id="root" data-pivot="50 100">
                <g id="mouth" data-pivot="50 50"><rect x="40" y="40" width="20" height="20"/></g>
                <g id="mouth:wide" data-pivot="50 50" display="none"><rect x="10" y="40" width="80" height="20"/></g>
              </g>
            </svg>
            """).Write("""{ "laugh": { "seconds": 1, "slots": { "mouth": { "picture": [[0, "wide"]] } } } }""");
        var data = SkeletonData.Build("face", atlas, new Dictionary<string, Texture>(), skeleton);
        // The part of an id after the colon names a picture, not a slot: "mouth:wide" becomes the
        // picture "wide" of the slot "mouth", which the animation asks for by that name.
        Assert.Equal(["mouth"], data.Slots.Select(static slot => slot.Name));

        var figure = new Node("Face", new Skeleton { Data = data }).Need<Skeleton>();
        Near(new(-11, 39, 22, 22), figure.Extent);
        figure.Set(0, "laugh", loop: false);
        Run(0.1f);
        Near(new(-41, 39, 82, 22), figure.Extent);
    }

    /// <summary>
    /// Compares corner and size by distance, with a tolerance of 0.01, because turning leaves small
    /// rounding errors.
    /// </summary>
    private static void Near(Rect expected, Rect actual)
    {
        Assert.Equal(0, Vector2.Distance(new(expected.X, expected.Y), new(actual.X, actual.Y)), 0.01f);
        Assert.Equal(0, Vector2.Distance(expected.Size, actual.Size), 0.01f);
    }

    private void Run(float seconds)
    {
        // Rounds to whole steps, since a quotient that falls just short of a whole number would
        // otherwise change the number of steps.
        for (var i = 0; i < MathF.Round(seconds / Game.StepSeconds); i++)
        {
            _game.Step();
        }
    }
}
