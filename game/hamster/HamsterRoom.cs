using System.Numerics;
using App.BackBttn;
using App.Hamster.Engine;
using App.Hamster.Scripts.Core;
using App.Hamster.Scripts.Engine;
using App.Loading;
using App.UI.Kit;
using Zerin.Engine;
using Zerin.Navigation;

namespace App.Hamster;

/// <summary>Puts the board, the shelf of pipes and the controls in their places.</summary>
internal sealed class HamsterRoom(HamsterPuzzleModel model, UiNode controls, Func<string> requestChild, Action leave)
{
    private const float Edge = 36;
    private const float TopBar = 176;
    private const float ShelfShare = 2.75f;
    private const float Gap = 0.45f;

    public required Navigator Navigator { get; init; }

    public required ILoadingScreen LoadingScreen { get; init; }

    public HamsterUiController Build(Node room)
    {
        var (width, height) = (model.HamsterBoard.Width, model.HamsterBoard.Height);

        // The board and the shelf stand beside each other, below the bar with the name.
        var free = new Vector2(Screen.Width - (4 * Edge), Screen.Height - TopBar - (2 * Edge)) / Screen.PixelsPerUnit;
        var cell = MathF.Min(free.X / (width + Gap + ShelfShare), free.Y / height);
        var left = -cell * (width + Gap + ShelfShare) / 2;
        var bottom = -(Screen.Height / 2 / Screen.PixelsPerUnit) + (Edge * 1.4f / Screen.PixelsPerUnit) + ((free.Y - (cell * height)) / 2);

        var board = new HamsterBoardView { Model = model };
        var figure = new HamsterFigure();
        var actor = new HamsterActor { Figure = figure };
        var boardNode = new Node("Board", board) { LocalPosition = new(left, bottom, 0), Scale = new(cell) };
        boardNode.Children.Add(new Node("Hamster", actor, new BoxCollider { Size = new(0.9f, 0.8f) }, new HamsterTickle { Figure = figure }) { Children = { new Node("Figure", figure) } });
        var shelf = new PipeShelf { Pieces = [.. model.HamsterBoard.Pieces.Where(static piece => !piece.IsCage)] };
        var hand = new PipeHand { Board = board, Shelf = shelf, Model = model.HamsterBoard };
        room.Children.Add(boardNode);
        room.Children.Add(new Node("Shelf", shelf) { LocalPosition = new(left + (cell * (width + Gap + (ShelfShare / 2))), bottom + (cell * height / 2), 0), Scale = new(cell) });
        room.Children.Add(new Node("Hand", hand));
        return AddControls(actor, hand, room);
    }

    private HamsterUiController AddControls(HamsterActor actor, PipeHand hand, Node room)
    {
        var back = new RoundButton("Back", Icon.Back) { Anchors = Anchors.TopLeft, At = new(Edge, -Edge), Sound = UiSounds.Back };
        back.Add(new AsyncBackButton { Navigator = Navigator, LoadingScreen = LoadingScreen, Button = back.Button }).OnPressed += leave;
        var skip = new RoundButton("Another maze", Icon.Replay) { Anchors = Anchors.TopRight, At = new(-Edge, -Edge), Tone = Tone.Sky };
        var box = new InputBox("Hamster's name", 460, 104, TypeSize.Button) { Field = { MaxLength = HamsterNaming.LongestName } };
        var keep = new RoundButton("Keep name", Icon.Check, RoundButton.CloseSize) { Tone = Tone.Go, Anchors = Anchors.Right, At = new(120, 0) };
        var another = new RoundButton("Another hamster", Icon.Next, RoundButton.CloseSize) { Anchors = Anchors.Left, At = new(-120, 0) };
        var avatar = new HamsterFigure { Unit = Screen.PixelsPerUnit };
        another.Face.Children.Add(new UiNode("Avatar", avatar) { Size = default, Scale = new(0.88f) });
        controls.Children.Add(DragHint.Make(hand.FindSuggestion));
        controls.Children.Add(back);
        controls.Children.Add(skip);
        controls.Children.Add(new UiNode("Name place") { Anchors = Anchors.Top, At = new(0, -44), Size = box.Size, Children = { box, keep, another } });
        var controller = new HamsterUiController
        {
            Model = model,
            Actor = actor,
            Hand = hand,
            Skip = skip,
            Switch = another,
            Avatar = avatar,
            Name = box.Field,
            KeepName = keep,
            RequestActiveProfileUuid = requestChild,
        };
        room.Add(controller);
        return controller;
    }
}
