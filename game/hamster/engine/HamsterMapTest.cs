using App.Hamster.Core;
using App.Hamster.Scripts.Core;
using App.Loading;
using App.UI.Kit;
using Newtonsoft.Json;
using Zerin.Engine;

namespace App.Hamster.Scripts.Engine;

/// <summary>Shows how the hamster sees a board: where it can pass, and how far each place is from its goals.</summary>
internal sealed class HamsterMapTest : Component
{
    private const float Pixels = 90;
    private const int Size = 5;
    private const string HalfOpen = "#FFEB04";

    // From the goal on; everything farther away is blue.
    private static readonly string[] Marks =
    [
        "#FBFB02", "#FDD306", "#FFAA00", "#FF8000", "#FF6C00", "#FF3A00", "#FF0900", "#FF0010", "#FF002A",
        "#FF0050", "#FF0078", "#FF00A0", "#FF00C8", "#FF00FF", "#C800FF", "#9600FF", "#6400FF", "#3200FF",
    ];

    public required ILoadingScreen LoadingScreen { get; init; }

    public required SpriteRenderer WalkRender { get; init; }

    public required SpriteRenderer InfluenceRender { get; init; }

    public static IEnumerable<Node> Build(ILoadingScreen loadingScreen)
    {
        var (walk, influence) = (new SpriteRenderer(), new SpriteRenderer());
        yield return new Node("Camera", new Camera { Background = Palette.TintSky });
        yield return new Node("Walk map", walk) { LocalPosition = new(-4.5f, 0, 0) };
        yield return new Node("Influence map", influence) { LocalPosition = new(4.5f, 0, 0) };
        yield return new Node("Test", new HamsterMapTest { LoadingScreen = loadingScreen, WalkRender = walk, InfluenceRender = influence });
    }

    protected override void OnStart() => Loop.Forget(Show(Token));

    private static Sprite Draw(int size, Func<int, int, Colour> find) => Sprite.Draw(size * Pixels, size * Pixels, pen =>
    {
        for (var x = 0; x < size; x++)
        {
            for (var y = 0; y < size; y++)
            {
                pen.Fill(Outline.Box(new((x * Pixels) + 2, ((size - 1 - y) * Pixels) + 2, Pixels - 4, Pixels - 4)), find(x, y));
            }
        }
    });

    private async Task Show(CancellationToken ct)
    {
        var pieces = Assets.Load<TextAsset>("hamster_piece_data");
        if (await pieces.Wait().WaitAsync(ct) is { } text && JsonConvert.DeserializeObject<GridPieceData>(text.Text) is { } catalogue)
        {
            var board = new HamsterBoard(Size, Size, catalogue.Pieces);
            board.PlacePiece(GridPiece.EntranceCage, new(0, 2), "clear", locked: true);
            board.PlacePiece(GridPiece.ExitCage, new(3, 3), "clear", locked: true);
            board.PlacePiece(3, new(2, 2), "sky");
            board.PlacePiece(6, new(2, 3), "sky");
            DrawMaps(new WalkMap(board), new(3, 3));
        }

        pieces.Release();
        await LoadingScreen.HideFull().WaitAsync(ct);
    }

    private void DrawMaps(WalkMap walk, Cell target)
    {
        var (influence, size) = (new InfluenceMap(walk, target), walk.CharMap.GetLength(0));
        WalkRender.Sprite = Draw(size, (x, y) => walk.IsPassable(x, y) ? Colour.Hex("#00FF00") : Colour.Hex(walk.CharMap[x, y] == '-' ? HalfOpen : "#000000"));
        InfluenceRender.Sprite = Draw(size, (x, y) => Colour.Hex(influence.MarkAt(x, y) is var mark && mark < Marks.Length ? Marks[mark] : "#0000FF"));
    }
}
