using System.Numerics;
using App.Hamster.Scripts.Core;
using App.UI.Audio;
using App.UI.Kit;
using Zerin.Engine;

namespace App.Hamster.Engine;

/// <summary>
/// Shows a child that can't read what it is asked: here is the maze with its pipes, and there a new one. A maze isn't
/// thrown away by a slip of the finger.
/// </summary>
internal static class NextMazeQuestion
{
    private const string Line = "voice_hamster_next_maze";

    private const float Middle = 320;

    private static readonly Vector2 PictureSize = new(540, 330);

    /// <returns>Whether the child wants the new one.</returns>
    public static async Task<bool> Ask(HamsterBoard board, CancellationToken ct)
    {
        var answer = new TaskCompletionSource<bool>();
        var houses = board.PlayedPieces.Where(static piece => piece.Piece.IsCage).ToList();
        var popup = new Popup("Another maze", new(1300, 680))
        {
            Active = false,
            Panel =
            {
                Children =
                {
                    Picture("My maze", new(board, board.PlayedPieces), isNew: false),
                    Picture("New maze", new(board, [.. houses.Select(house => house with { Y = board.Height - 2 - house.Y })]), isNew: true),
                    Button("No", Icon.Back, Tone.Quiet, isNew: false),
                    Button("Yes", Icon.Next, Tone.Go, isNew: true),
                },
            },
        };
        popup.Background.Clicked += () => Loop.Complete(answer, false);
        popup.SetParent(null);
        popup.Active = true;
        Loop.Forget(Narrator.Say(Line, ct));
        var isWanted = await answer.Task.WaitAsync(ct);
        await popup.Close(ct);
        return isWanted;

        UiNode Picture(string name, MazePicture picture, bool isNew)
        {
            var touch = new Touchable();
            touch.Tapped += _ => Loop.Complete(answer, isNew);
            return new(name, picture, touch) { At = new(isNew ? Middle : -Middle, 110), Size = PictureSize };
        }

        RoundButton Button(string name, Icon icon, Tone tone, bool isNew)
        {
            var button = new RoundButton(name, icon, RoundButton.MainSize) { Tone = tone, At = new(isNew ? Middle : -Middle, -200) };
            button.Clicked += () => Loop.Complete(answer, isNew);
            return button;
        }
    }

    /// <summary>A board from afar, with what lies on it.</summary>
    private sealed class MazePicture(HamsterBoard board, IReadOnlyList<PlayedPieceData> pieces) : Drawing
    {
        protected override void Draw(Pen pen, Vector2 size)
        {
            var cell = MathF.Min(size.X / board.Width, size.Y / board.Height);
            var corner = (size - (cell * new Vector2(board.Width, board.Height))) / 2;
            var tray = new Rect(corner.X, corner.Y, cell * board.Width, cell * board.Height);
            using var _ = pen.Inside(Outline.Box(tray, Corner.Card));
            pen.Sprite(HamsterBoardView.DrawGround(board.Width, board.Height), tray);
            foreach (var piece in pieces)
            {
                var (picture, cells) = piece.Piece.IsCage ? (HousePictures.Draw(piece.Piece), 2) : (PipePictures.DrawBack(piece.Piece.Tiles[0].Connections, piece.Color), 1);
                pen.Sprite(picture, new(corner.X + (cell * piece.X), corner.Y + (cell * (board.Height - piece.Y - cells)), cell * cells, cell * cells));
            }
        }
    }
}
