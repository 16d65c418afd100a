/*
 * Plays the hamster's maze game as a child would and checks its board and maze generator on their
 * own. The room tests open a whole game through EnterRoom, and where a maze has to be solved,
 * Solve finds the pipes and Lay drags them from the shelf. The generator and board tests work on a
 * HamsterBoard from MakeBoard instead. Solve relies on the home and the pantry being the first two
 * PlayedPieces, and returns its way from the pantry back to the home.
 */
using System.Numerics;
using App.Account;
using App.Hamster.Core;
using App.Hamster.Engine;
using App.Hamster.Scripts.Core;
using App.Hamster.Scripts.Engine;
using App.UI.Kit;
using Kivo.Api;
using Kivo.Server;
using Kivo.Tests.Account;
using Newtonsoft.Json;
using Zerin.Engine;
using Zerin.Navigation;
using Zerin.State;

namespace Kivo.Tests.Hamster;

public sealed class HamsterTests
{
    /// <summary>
    /// North is y + 1. Solve takes its steps from here, and SideTo names the side between two cells
    /// by the same table.
    /// </summary>
    private static readonly (Connections Side, int X, int Y)[] Sides = [(Connections.E, 1, 0), (Connections.W, -1, 0), (Connections.N, 0, 1), (Connections.S, 0, -1)];

    [Fact]
    public void A_child_lays_pipes_and_the_hamster_runs_to_its_food_and_into_the_next_maze()
    {
        using var game = OpenRoom();
        var board = Scene.FindAll<HamsterBoardView>().Single().Model.HamsterBoard;
        foreach (var buttons in (string[][])[["Next maze"], ["Look at it", "Another maze"]])
        {
            var maze = board.MazeUuid;
            Lay(game, Solve(board));

            foreach (var button in buttons)
            {
                game.ClickWhenReady(button, 30);
            }

            // A new id alone isn't enough: the hand must be enabled too before the next pipes are
            // dragged.
            game.RunUntil(() => board.MazeUuid != maze && Scene.FindAll<PipeHand>().Single().IsEnabled, 10, "the next maze");
            game.Run(seconds: 1);
        }

        Assert.Contains(game.Sounds, static sound => sound.Clip is "park_music" or "machine_music" or "town_music");
        Assert.DoesNotContain(board.PlayedPieces, static piece => !piece.Locked);
        Assert.Empty(game.Faults);
    }

    [Fact]
    public void The_hamster_notices_at_its_next_step_what_becomes_of_its_pipes()
    {
        using var game = OpenRoom();
        var model = Scene.FindAll<HamsterBoardView>().Single().Model;
        var hamster = Scene.FindAll<HamsterActor>().Single().Node;
        // Compares where the hamster is drawn with the cell's centre, as the model's position
        // alone wouldn't show that it has arrived.
        bool IsAt(Cell cell) => Vector2.Distance(new(hamster.LocalPosition.X, hamster.LocalPosition.Y), cell.Centre) < 0.01f;

        // The pipe at its door is taken away while it looks out of the last one.
        var (last, gap) = LeaveGap();
        // Pieces 0 and 1 are the houses, and LeaveGap lays from the home on, so piece 2 is the
        // pipe at the door.
        var door = model.HamsterBoard.PlayedPieces[2];
        model.HamsterBoard.RemovePiece(new(door.X, door.Y));
        game.RunUntil(() => IsAt(model.HamsterPosition), 1, "the hamster at home");

        // Another maze comes while it is out again.
        Lay(game, door.Piece.Id, new(door.X, door.Y));
        game.RunUntil(() => IsAt(last), 6, "the hamster at the open end");
        var maze = model.HamsterBoard.MazeUuid;
        game.Click("Another maze");
        game.ClickWhenReady("Yes");
        game.RunUntil(() => model.HamsterBoard.MazeUuid != maze, 5, "another maze");
        // For 120 steps the hamster must not be drawn anywhere but at the model's position,
        // whatever way it was on in the old maze.
        for (var step = 0; step < 120; step++)
        {
            game.Step(1);
            Assert.True(IsAt(model.HamsterPosition));
        }

        // The way to the food is closed before its nose.
        (_, gap) = LeaveGap();
        // The pipe that was left out makes the way whole while the hamster stands beside the gap.
        Lay(game, gap.Piece, gap.Cell);
        game.RunUntil(() => model.HamsterPosition != new Cell(model.HamsterBoard.PlayedPieces[0].X, model.HamsterBoard.PlayedPieces[0].Y), 1, "the hamster at its food");
        Assert.Empty(game.Faults);

        (Cell Last, (Cell Cell, int Piece) Gap) LeaveGap()
        {
            // Asks for other mazes until one needs three pipes or more, so that there is still a
            // way to run when one is left out. The condition itself clicks and runs the game
            // between two looks.
            game.RunUntil(
                () =>
                {
                    if (Solve(model.HamsterBoard).Count >= 3)
                    {
                        return true;
                    }

                    game.Click("Another maze");
                    game.Run(seconds: 0.5f);
                    return false;
                },
                60,
                "a maze with a long way");

            var way = Solve(model.HamsterBoard);
            // The way begins at the pantry: Skip(1) leaves out the pipe beside the food, and
            // Reverse lays the others from the home on. Of 3 pipes, way[2] and then way[1] are
            // laid.
            Lay(game, way.Skip(1).Reverse());

            game.RunUntil(() => IsAt(way[1].Cell), 6, "the hamster at the open end");
            return (way[1].Cell, way[0]);
        }
    }

    [Fact]
    public void All_hamsters_come_in_turn_and_then_the_first_again()
    {
        using var game = OpenRoom();
        var names = new List<string>();
        // Five turns over four hamsters: the fifth name noted is the first again.
        for (var turn = 0; turn < 5; turn++)
        {
            names.Add(game.Find<HamsterUiController>().Name.Value);
            game.Click("Another hamster");
            game.RunUntil(() => game.Find<HamsterUiController>().Name.Value != names[^1], 5, "another hamster");
        }

        Assert.Equal(names[0], names[^1]);
        Assert.Equal(4, names.Distinct().Count());
    }

    [Fact]
    public void Each_child_has_a_hamster_and_mazes_of_its_own_and_finds_them_again()
    {
        using var game = OpenRoom();
        game.Click("Another hamster");
        game.Run(seconds: 1);
        const string Favourite = "Mango";
        game.Click("Hamster's name");
        game.Find<HamsterUiController>().Name.SetSilently("");
        game.Type(Favourite);
        game.Key(Key.Enter);
        Lay(game, Solve(Scene.FindAll<HamsterBoardView>().Single().Model.HamsterBoard));
        game.Step(2); // The hamster is still on its way to its food.
        var sister = game.LetBrotherPlay();

        // A child new to the room is asked for a name; the sister, when she comes back, isn't.
        EnterRoom(game, isKnown: false);
        Assert.NotEqual(Favourite, NameOf(game));
        Assert.Equal(0, MazesOf(game));

        Siblings.LetPlay(sister);
        EnterRoom(game, isKnown: true);
        // The maze counts as solved although the child left before the hamster reached its food.
        Assert.Equal((Favourite, 1), (NameOf(game), MazesOf(game)));
    }

    [Fact]
    public void Without_an_answer_the_hamster_runs_as_well_and_nobody_types_a_name_that_is_lost()
    {
        using var game = new GameHarness();
        // With this request refused no name is asked for, which is why EnterRoom gets isKnown:
        // true although the child is new.
        game.Home.Service.Troubles.Add(new Trouble { At = "Hamster/Initialize", RefusalCode = 1 });
        game.RunUntilScene("LearningPath_Japan");
        EnterRoom(game, isKnown: true);
        Assert.Null(game.TryFind("Hamster's name"));
    }

    [Fact]
    public void A_maze_with_pipes_stays_until_the_child_wants_the_new_one()
    {
        using var game = OpenRoom();
        var board = Scene.FindAll<HamsterBoardView>().Single().Model.HamsterBoard;
        var way = Solve(board).ConvertAll(static pipe => pipe.Cell);
        // A pipe in row 2 on a free cell off the shortest way: the maze is begun, but not solved.
        Lay(game, [(Enumerable.Range(0, board.Width).Select(static x => new Cell(x, 2)).First(cell => board.GetPieceAt(cell) is null && !way.Contains(cell)), 0)]);
        var maze = board.MazeUuid;
        foreach (var (answer, isNew) in new[] { ("My maze", false), ("No", false), ("New maze", true) })
        {
            game.Click("Another maze");
            game.ClickWhenReady(answer);
            game.Run(seconds: 1);
            // Two houses and the pipe make 3; a new maze has its two houses only.
            Assert.Equal((isNew, isNew ? 2 : 3), (board.MazeUuid != maze, board.PlayedPieces.Count));
        }
    }

    [Fact]
    public void A_pipe_that_is_only_tapped_lies_where_it_lay_and_a_hand_shows_how_to_drag_it()
    {
        using var game = OpenRoom();
        var view = Scene.FindAll<HamsterBoardView>().Single();
        for (var tap = 0; tap < 12 && !game.Find<DragHint>().IsShown; tap++)
        {
            game.Click(Camera.Main.WorldToScreen(Scene.FindAll<PipeShelf>().Single().Node.Children[0].Position));
            game.Run(seconds: 0.7);
        }

        Assert.True(game.Find<DragHint>().IsShown);
        var board = view.Model.HamsterBoard;
        var column = Enumerable.Range(0, board.Width).First(x => Enumerable.Range(0, 3).All(y => board.GetPieceAt(new(x, y)) is null));
        Lay(game, [(new Cell(column, 1), 0), (new Cell(column, 2), 1)]);
        var pipes = board.PlayedPieces.Select(static pipe => (pipe.Piece.Id, pipe.X, pipe.Y)).ToArray();
        // Taps below, on and above the middle, as a grip off the centre must not move the pipe
        // either.
        foreach (var height in new[] { -0.45f, 0, 0.45f })
        {
            game.Click(Camera.Main.WorldToScreen(new(view.PlaceOf(new(column, 1)) + new Vector2(0, height * view.Node.WorldScale.Y), 0)));
            game.Step(2);
            // Sorted, since picking a pipe up and putting it back may change its place in the
            // list.
            Assert.Equal(pipes.Order(), board.PlayedPieces.Select(static pipe => (pipe.Piece.Id, pipe.X, pipe.Y)).Order());
        }
    }

    [Theory]
    [InlineData(7)]
    [InlineData(9)]
    [InlineData(11)]
    public void Every_maze_can_be_solved_and_they_grow_and_stay_new(int width)
    {
        using var game = new JudgedGame();
        // solved / 10 is a whole number from 0 to 19, so ten mazes in a row share a value.
        var mazes = Enumerable.Range(0, 200).Select(solved => MazeGenerator.Choose(width, 5, solved / 10)).ToArray();
        var lengths = mazes.Select(maze =>
        {
            var (entrance, exit) = maze;
            var board = MakeBoard(width, entrance, exit);
            var way = Solve(board);
            foreach (var (cell, piece) in way)
            {
                Assert.True(board.PlacePiece(piece, cell, "sky"));
            }

            // The map spreads from the exit, so the entrance is touched only if the pipes join all
            // the way.
            Assert.True(new InfluenceMap(new WalkMap(board), exit).VerifyPointWasTouched(entrance));
            return way.Count;
        }).ToArray();
        // The first ten must be easy, with 1 to 4 pipes. The last fifty must need over 2 more on
        // average than the first fifty, and at least ten of them must differ.
        Assert.All(lengths.Take(10), static length => Assert.InRange(length, 1, 4));
        Assert.True(lengths.Skip(150).Average() > lengths.Take(50).Average() + 2);
        Assert.InRange(mazes.Skip(150).Distinct().Count(), 10, 50);
    }

    [Fact]
    public void Pipes_join_only_where_both_are_open_and_houses_stay()
    {
        using var game = new JudgedGame();
        var board = MakeBoard(7, new(0, 0), new(4, 0));
        bool IsSolved() => new InfluenceMap(new WalkMap(board), new(4, 0)).VerifyPointWasTouched(new(0, 0));
        Assert.True(board.PlacePiece(0, new(2, 0), "sky"));
        // Pipe 1 fills the gap, but doesn't join both sides as pipe 0 does, which then takes its
        // place.
        Assert.True(board.PlacePiece(1, new(3, 0), "sky"));
        Assert.False(IsSolved());
        Assert.True(board.PlacePiece(0, new(3, 0), "sky", overwrite: true));
        Assert.True(IsSolved());
        Assert.False(board.PlacePiece(0, new(4, 0), "sky", overwrite: true));
        Assert.Null(board.RemovePiece(new(0, 1)));
        Assert.NotNull(board.RemovePiece(new(2, 0)));
        Assert.False(IsSolved());
    }

    private static GameHarness OpenRoom()
    {
        var game = new GameHarness();
        game.RunUntilScene("LearningPath_Japan");
        game.Run(1);
        EnterRoom(game, isKnown: false);
        return game;
    }

    /// <summary>
    /// isKnown tells that no question for a name will come; otherwise it has to be answered before
    /// the first maze.
    /// </summary>
    private static void EnterRoom(GameHarness game, bool isKnown)
    {
        GlobalContext.Need<Navigator>().PushNamed("Hamster");
        game.Step();
        if (!isKnown)
        {
            game.RunUntil(() => game.Sounds.Any(static sound => sound.Clip == "voice_hamster_name"), 30, "the question for its name");
            game.Click("Confirm name");
        }

        game.RunUntil(static () => Scene.FindAll<PipeHand>().Any(static hand => hand.IsEnabled), 20, "the first maze");
        game.Run(seconds: 1);
    }

    private static string NameOf(GameHarness game) => game.Find<HamsterUiController>().Name.Value;

    /// <summary>What the next visit begins with.</summary>
    private static int MazesOf(GameHarness game)
    {
        // Asks the service itself and not the screen. The game has to run until the answer is
        // there; GetResult then gives it or throws the request's own error.
        var home = new HamsterApi(GlobalContext.Need<IApi>()).Initialize(GlobalContext.Need<AccountModel>().ProfileModel.ActiveProfileUuid!); // Somebody plays.
        game.RunUntil(() => home.IsCompleted);
        return home.GetAwaiter().GetResult()!.MazesCompleted; // The service answers.
    }

    private static void Lay(GameHarness game, IEnumerable<(Cell Cell, int Piece)> pipes)
    {
        foreach (var (cell, piece) in pipes)
        {
            Lay(game, piece, cell);
        }
    }

    /// <summary>
    /// Reads the file anew at each access, so two boards don't share a piece.
    /// </summary>
    private static IReadOnlyList<GridPiece> Pieces => JsonConvert.DeserializeObject<GridPieceData>(File.ReadAllText(Path.Combine(AppContext.BaseDirectory, "pack/content/en-US/RemoteBundles/kivo-engine-content/1.2/Desktop/hamster/hamster_piece_data.json")))!.Pieces; // It lies beside the test.

    /// <summary>
    /// Entrance first, exit second: Solve knows them by this order alone. Locked pieces stay when
    /// pipes come and go.
    /// </summary>
    private static HamsterBoard MakeBoard(int width, Cell entrance, Cell exit)
    {
        var board = new HamsterBoard(width, 5, Pieces);
        Assert.True(board.PlacePiece(GridPiece.EntranceCage, entrance, "clear", locked: true));
        Assert.True(board.PlacePiece(GridPiece.ExitCage, exit, "clear", locked: true));
        return board;
    }

    /// <summary>The shortest way from door to door, with the pipe for each cell.</summary>
    private static List<(Cell Cell, int Piece)> Solve(HamsterBoard board)
    {
        var (home, pantry) = (board.PlayedPieces[0], board.PlayedPieces[1]);
        // The pipes begin two cells right of the home and end one cell left of the pantry. With
        // the home at x 0 and the pantry at x 4 those are x 2 and x 3.
        var (door, start, goal) = (new Cell(home.X + 1, home.Y), new Cell(home.X + 2, home.Y), new Cell(pantry.X - 1, pantry.Y));
        // Holds for each cell the one it was reached from, and so also marks the cells seen. The
        // door stands before the start and ends the way back.
        var from = new Dictionary<Cell, Cell> { [start] = door };
        var open = new Queue<Cell>([start]);
        while (open.TryDequeue(out var cell) && cell != goal)
        {
            foreach (var (_, x, y) in Sides)
            {
                var next = new Cell(cell.X + x, cell.Y + y);
                if (board.Contains(next) && board.GetPieceAt(next) is null && from.TryAdd(next, cell))
                {
                    open.Enqueue(next);
                }
            }
        }

        var way = new List<(Cell, int)>();
        // Walks back from the goal. Both right sides are read before either variable changes, so
        // next becomes the cell just left. A goal that was never reached has no entry in from and
        // throws.
        for (var (cell, next) = (goal, new Cell(pantry.X, pantry.Y)); cell != door; (cell, next) = (from[cell], cell))
        {
            // A cell with neighbours to the left and right needs W | E, and the piece must have
            // exactly these openings.
            var sides = SideTo(cell, next) | SideTo(cell, from[cell]);
            way.Add((cell, Pieces.First(piece => piece.Tiles[0].Connections == sides).Id));
        }

        return way;
    }

    /// <summary>
    /// Single throws unless the cells lie side by side.
    /// </summary>
    private static Connections SideTo(Cell cell, Cell other) => Sides.Single(side => (cell.X + side.X, cell.Y + side.Y) == (other.X, other.Y)).Side;

    private static void Lay(GameHarness game, int piece, Cell cell)
    {
        var (board, shelf) = (Scene.FindAll<HamsterBoardView>().Single().Node, Scene.FindAll<PipeShelf>().Single());
        // The id of a piece is also its place on the shelf.
        var pipe = shelf.Node.Children[piece];
        var place = board.Position + new Vector3(cell.Centre * board.WorldScale, 0) - new Vector3(0, 0.35f, 0);
        game.Press(Camera.Main.WorldToScreen(pipe.Position));
        // The steps between press, move and release let the game see three events one after the
        // other.
        game.Step(2);
        game.Move(Camera.Main.WorldToScreen(place));
        game.Step(2);
        game.Release();
        game.Step(2);
    }
}
