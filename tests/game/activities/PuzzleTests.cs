/*
 * Plays a puzzle activity through the whole game with simulated fingers: finishing boards,
 * changing levels, starting again, hearing hints and dragging under awkward conditions. For each
 * test the constructor opens the activity and waits for the drawer, so a test starts on the middle
 * board with 12 pieces; level 1 has 6. Most tests judge by the pieces left in the drawer, by the
 * sounds now playing and by _told, which fills while the game runs.
 */
using System.Numerics;
using App.Activities.Frame;
using App.Activities.Puzzles.Board;
using App.Activities.Puzzles.Play;
using App.BackBttn;
using App.Puzzles.Scripts.Gameplay;
using App.Puzzles.Scripts.Views;
using App.UI.Kit;
using Zerin.Engine;

namespace Kivo.Tests.Puzzles;

public sealed class PuzzleTests : IDisposable
{
    private const int OnThreeLevels = 3;

    private readonly GameHarness _game = new();
    private readonly IReadOnlyList<string> _told;

    public PuzzleTests()
    {
        _told = _game.OpenActivity(OnThreeLevels);
        PuzzleChild.WaitForDrawer(_game);
    }

    /// <summary>
    /// Also true while a dropped piece glides back, when no finger holds it any more.
    /// </summary>
    private bool IsAnythingInHand => Scene.FindAll<HeldPiece>().Any();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_child_finishes_a_board_chooses_an_easier_one_plays_it_again_and_wins()
    {
        Assert.Equal(12, PuzzleChild.PiecesLeft(_game).Count);
        PuzzleChild.FinishBoard(_game);

        _game.Click("Levels");
        _game.Run(seconds: 0.5);
        _game.Click("Level 1");
        _game.Run(seconds: 2.5);
        Assert.Equal(6, PuzzleChild.PiecesLeft(_game).Count);
        PuzzleChild.FinishBoard(_game);

        _game.Click("Check");
        _game.RunUntil(() => _told.Contains("tickets"), 10, "the tickets, which are won with the stars");
        _game.ClickWhenReady("Again");
        _game.Run(seconds: 2.5);
        // Again leads back to the board of 12, though the easier one was played last.
        Assert.Equal(12, PuzzleChild.PiecesLeft(_game).Count);

        PuzzleChild.PlayToTheEnd(_game);
        // The game was won twice, but tickets and completion are told once.
        Assert.Equal(["tickets", "complete"], _told);
        Assert.Empty(_game.Errors);
    }

    [Fact]
    public void The_things_in_a_finished_picture_say_what_they_are()
    {
        PuzzleChild.FinishBoard(_game);
        // Gives the voices time to end, so that the one heard below can only come from the touch.
        _game.Run(seconds: 6);
        Assert.DoesNotContain(_game.Sounds, static sound => sound.Group == "Voice");

        var middle = Camera.Main.WorldToScreen(_game.Find<BoardFrame>().Node.Position);
        _game.Press(middle);
        _game.Release(middle);
        _game.Run(seconds: 0.1);
        Assert.Contains(_game.Sounds, static sound => sound.Group == "Voice");
    }

    [Fact]
    public void A_child_that_rests_hears_what_is_to_be_done_now()
    {
        _game.Run(seconds: 3);
        // Either line will do, as both tell the task.
        _game.RunUntil(() => IsHeard("voice_drag_pieces") || IsHeard("voice_put_pieces_together"), 12, "the task once more");

        PuzzleChild.FinishBoard(_game);
        _game.RunUntil(() => IsHeard(TaskVoice.TapGreen), 20, "how to go on");
        _game.Run(seconds: 3);
        _game.Click("Hear again");
        // So short a wait ties the line to the click and not to a later reminder.
        _game.Run(seconds: 0.1);
        Assert.True(IsHeard(TaskVoice.TapGreen));

        bool IsHeard(string line) => _game.Sounds.Any(sound => sound.Clip == line);
    }

    [Fact]
    public void Who_taps_pieces_instead_of_dragging_them_is_shown_and_told_how_it_goes()
    {
        // The task is told with the same lines, so it has to be over before taps can be blamed for
        // them.
        _game.RunUntil(static () => !App.UI.Audio.Narrator.IsSpeaking, 10, "the end of the task");
        var (hint, piece) = (_game.Find<DragHint>(), PuzzleChild.PiecesLeft(_game)[0].Middle);
        var isTold = false;
        for (var tap = 0; tap < 12; tap++)
        {
            _game.Click(piece);
            _game.Run(seconds: 0.7);
            // Hint and voice must come together. They may be gone again by the last tap, so it is
            // enough to have met them after one.
            isTold |= hint.IsShown && _game.Sounds.Any(static sound => sound.Clip is "voice_drag_pieces" or "voice_put_pieces_together");
        }

        Assert.True(isTold);
    }

    [Fact]
    public void Whoever_likes_to_tap_pieces_is_not_told_all_the_time()
    {
        var (piece, times, wasTold) = (PuzzleChild.PiecesLeft(_game)[0].Middle, 0, false);
        // Taps for 200 times 0.9, that is 180 seconds.
        for (var tap = 0; tap < 200; tap++)
        {
            _game.Click(piece);
            _game.Run(seconds: 0.9);
            var isTold = _game.Sounds.Any(static sound => sound.Clip is "voice_drag_pieces" or "voice_put_pieces_together");
            // Counts beginnings: a line that still sounds at the next tap is not counted again.
            times += isTold && !wasTold ? 1 : 0;
            wasTold = isTold;
        }

        // Four to nine times in 180 seconds is once in 20 to 45 seconds on average.
        Assert.InRange(times, 4, 9);
    }

    [Fact]
    public void Whoever_thinks_between_two_pieces_and_taps_beside_is_not_told_again_how_it_goes()
    {
        _game.RunUntil(static () => !App.UI.Audio.Narrator.IsSpeaking, 10, "the end of the task");
        for (var second = 0; second < 26; second++)
        {
            // True at 0 and 13, so two pieces are placed with nearly 12 seconds of taps beside
            // them after each.
            if (second % 13 == 0)
            {
                PuzzleChild.Place(_game, PuzzleChild.PiecesLeft(_game)[0]);
            }

            _game.Click(new Vector2(20, 20));
            _game.Run(seconds: 0.9);
            // Checked after each tap, since a line could come and go before the end.
            Assert.DoesNotContain(_game.Sounds, static sound => sound.Clip is "voice_drag_pieces" or "voice_put_pieces_together");
        }
    }

    [Fact]
    public void A_puzzle_that_is_played_again_begins_anew_though_another_level_was_finished_meanwhile()
    {
        PuzzleChild.Place(_game, PuzzleChild.PiecesLeft(_game)[0]);
        ChooseLevel(1);
        PuzzleChild.FinishBoard(_game);
        _game.Click("Check");
        _game.ClickWhenReady("Again");
        _game.Run(seconds: 2.5);
        // 12 and not 11: the piece placed before the change of level is back in the drawer.
        Assert.Equal(12, PuzzleChild.PiecesLeft(_game).Count);
    }

    [Fact]
    public void While_a_puzzle_is_laid_out_again_no_other_level_can_be_chosen()
    {
        PuzzleChild.FinishBoard(_game);
        // Opened before the check, so that the levels could still be on offer when the board is
        // laid out again.
        _game.Click("Levels");
        _game.Run(seconds: 0.5);
        _game.Click("Check");
        _game.ClickWhenReady("Again");
        _game.Run(seconds: 1);

        Assert.Null(_game.TryFind("Level 1"));
        _game.Run(seconds: 3);
        Assert.Equal(12, PuzzleChild.PiecesLeft(_game).Count);
    }

    [Fact]
    public void A_piece_that_is_dropped_far_from_its_place_glides_back()
    {
        var piece = PuzzleChild.PiecesLeft(_game)[0];
        PuzzleChild.PickUp(_game, piece);
        // The corner of the screen is far from any place on the board.
        _game.Move(new System.Numerics.Vector2(0, 0));
        _game.Release();

        // It is still on its way back; half a second later it lies in the drawer again and can be
        // placed as usual.
        Assert.True(IsAnythingInHand);
        _game.Run(seconds: 0.5);
        Assert.False(IsAnythingInHand);
        Assert.Equal(12, PuzzleChild.PiecesLeft(_game).Count);
        PuzzleChild.Place(_game, piece);
        Assert.Equal(11, PuzzleChild.PiecesLeft(_game).Count);
    }

    [Fact]
    public void Nothing_sticks_to_the_finger_when_the_game_pauses_in_the_middle_of_a_drag()
    {
        PuzzleChild.PickUp(_game, PuzzleChild.PiecesLeft(_game)[0]);
        // Has to be read now, while the piece is held and its light is there.
        var place = PuzzleChild.PlaceOfPieceInHand(_game);
        Assert.True(IsAnythingInHand);

        var levels = _game.Find<PuzzleGameUiController>();
        // Pressed in code, because the finger is still busy with the piece.
        levels.MainButton.Button.Click();
        _game.Run(seconds: 0.6);
        levels.LevelButtons[0].Button.Click();
        _game.Move(place);
        Assert.False(IsAnythingInHand);
        _game.Release(place);

        _game.Run(seconds: 3);
        PuzzleChild.Place(_game, PuzzleChild.PiecesLeft(_game)[0]);
        // 6 less 1: the new level is there and dragging works again after the broken drag.
        Assert.Equal(5, PuzzleChild.PiecesLeft(_game).Count);
    }

    [Fact]
    public void A_puzzle_that_was_begun_is_there_again_and_whoever_taps_twice_stays()
    {
        PuzzleChild.Place(_game, PuzzleChild.PiecesLeft(_game)[0]);
        _game.Click("Levels");
        _game.Run(seconds: 0.4);
        _game.Click(GameDriver.PlaceOf(_game.Find<PuzzleGameUiController>().LevelButtons[2]));
        _game.Run(seconds: 3);
        // 12 less the one placed, so the board is still the one that was begun.
        Assert.Equal(11, PuzzleChild.PiecesLeft(_game).Count);

        // A touch on a piece means that the child stays.
        PuzzleChild.Place(_game, PuzzleChild.PiecesLeft(_game)[0]);
        Assert.Equal(10, PuzzleChild.PiecesLeft(_game).Count);
        _game.Run(seconds: 1);
        Assert.Null(_game.TryFind("Level 1"));

        ChooseLevel(1);
        Assert.Equal(6, PuzzleChild.PiecesLeft(_game).Count);
        ChooseLevel(2);
        // Level 1 came in between, yet both pieces placed here are still in place.
        Assert.Equal(10, PuzzleChild.PiecesLeft(_game).Count);
        PuzzleChild.FinishBoard(_game);
    }

    [Fact]
    public void What_is_finished_is_won_whichever_way_the_child_leaves()
    {
        PuzzleChild.FinishBoard(_game);
        // Leaves without a click on Check; stars and tickets must come all the same, in whichever
        // order.
        _game.Find<AsyncBackButton>().Press();
        _game.RunUntil(() => _told.Contains("complete") && _told.Contains("tickets"), 10, "stars and tickets");
    }

    private void ChooseLevel(int level)
    {
        _game.Click("Levels");
        _game.Run(seconds: 0.6);
        _game.Click($"Level {level}");
        // Time for the new board to be laid out and its drawer to open.
        _game.Run(seconds: 3);
    }

    /// <summary>
    /// Finger 8 drags the piece while finger 7 rests on another one as the hand would. The hand
    /// comes first in one case and second in the other, and the seconds lie between the two
    /// touches.
    /// </summary>
    [Theory]
    [InlineData(true, 0.3)]
    [InlineData(false, 1.5)]
    public void A_finger_takes_its_piece_along_though_the_hand_lies_on_the_drawer(bool isHandFirst, double seconds)
    {
        var (piece, other) = (PuzzleChild.PiecesLeft(_game)[0].Middle, PuzzleChild.PiecesLeft(_game)[2].Middle);
        _game.Press(isHandFirst ? other : piece, isHandFirst ? 7 : 8);
        _game.Run(seconds);
        _game.Press(isHandFirst ? piece : other, isHandFirst ? 8 : 7);
        // Moves in steps of 20, as a real finger would, up to 600 to the left.
        for (var way = 0; way <= 600; way += 20)
        {
            _game.Move(piece - new System.Numerics.Vector2(way, 0), finger: 8);
        }

        _game.Run(seconds: 0.5);
        // The piece has to follow the finger, though not to the pixel: 100 either way is allowed.
        Assert.Equal(piece.X - 600, Camera.Main.WorldToScreen(_game.Find<HeldPiece>().Node.Position).X, 100f);
    }

    [Fact]
    public void A_finger_that_first_scrolls_the_drawer_still_takes_the_piece_along()
    {
        var piece = PuzzleChild.PiecesLeft(_game)[1];
        var drawer = _game.Find<DrawerViewController>();
        _game.Press(piece.Middle);
        // Straight along the drawer, which scrolls it and takes up nothing.
        _game.Move(piece.Middle + new System.Numerics.Vector2(0, 30));
        Assert.False(IsAnythingInHand);

        // Leaving the drawer at its side, 50 beyond the corner, turns the same touch into a drag.
        _game.Move(drawer.View.WorldCorners()[0] + new System.Numerics.Vector2(-50, 500));
        Assert.True(IsAnythingInHand);
        _game.Release(PuzzleChild.PlaceOfPieceInHand(_game));
        Assert.Equal(11, PuzzleChild.PiecesLeft(_game).Count);
        _game.Run(seconds: 1);
        // The scroll comes to rest at 1 again, though the touch that moved it ended as a drag.
        Assert.Equal(1, drawer.Scroll.NormalisedPosition.Y, 0.001f);
    }
}
