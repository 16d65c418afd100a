using System.Numerics;
using App.Services.Content;
using App.UI.Audio;
using App.UI.Kit;
using App.WordGames;
using Zerin.Engine;

namespace App.Activities.WordGames.Bubbles;

/// <summary>Where the bubbles float: a wide picture, and the companion in its lower right corner.</summary>
internal sealed class BubblePlace : UiNode
{
    private static readonly Vector2 PlaceSize = new(2592, 1080);
    private static readonly Vector2 HostSize = new(290, 326);

    private readonly Image _ground = new() { TakesPointer = false };

    public BubblePlace() : base("Place", new Canvas { SortingLayer = Layers.Background }) =>
        Children.Add(new UiNode("Ground", _ground) { Size = PlaceSize });

    public GameHost Show(Sprite? ground, LoadedAssets voices)
    {
        _ground.Sprite = ground;
        var host = new GameHost(Speakers.Kivo, voices) { Anchors = Anchors.BottomRight, At = new(-40, 36), Size = HostSize };
        Children.Add(host);
        return host;
    }
}
