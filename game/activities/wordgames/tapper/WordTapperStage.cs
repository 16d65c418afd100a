using System.Numerics;
using App.Services.Content;
using App.UI.Kit;
using App.WordGames;
using Zerin.Engine;

namespace App.Activities.WordGames.Tapper;

/// <summary>The whole picture: the place with its holes, the host behind them, the rounds above.</summary>
internal sealed class WordTapperStage : UiNode
{
    // As the drawings of all places are. Narrower screens show the middle of them.
    private const float PlaceWidth = 2592;
    private const float PlaceHeight = 1080;
    private const float ForegroundHeight = 90;

    // The host has what the moles leave free at the side. On narrow screens they move away from it.
    private const float MolesHalfWidth = 560;
    private const float LeastFree = 110;
    private const float LargestHost = 310;

    private WordTapperStage(MoleField moles, GameHost host, UiNode rounds) : base("Stage", new Canvas()) =>
        (Moles, Host, Rounds) = (moles, host, rounds);

    public MoleField Moles { get; }

    public GameHost Host { get; }

    public UiNode Rounds { get; }

    /// <param name="skin">Begins the addresses of the place's drawings, which are loaded.</param>
    public static WordTapperStage Build(string skin, LpWordTapper.GetWordTapperContentResponse content, LoadedAssets assets)
    {
        var environment = content.Environment;
        var free = (Screen.Width / 2) - MolesHalfWidth;
        var hostSize = MathF.Min((2 * free) - LeastFree, LargestHost);
        var stage = new WordTapperStage(
            new MoleField(skin, environment.EnvironmentType.Split('_')[0].ToLowerInvariant(), environment.HolesPositions[0], assets) { At = new(MathF.Min(0, free - hostSize), 0) },
            new GameHost(environment.Host.Name, assets) { Anchors = Anchors.Right, At = new(-12, 60), Size = new(hostSize, hostSize * 1.12f) },
            RoundIndicator.MakeRow(content.Game.Rounds.Count));
        stage.Children.Add(
        [
            MakeLayer("Place", "bg", new(PlaceWidth, PlaceHeight), Anchors.Centre),
            stage.Host,
            stage.Moles,
            MakeLayer("Foreground", "fg", new(PlaceWidth, ForegroundHeight), Anchors.Bottom),
            stage.Rounds,
        ]);
        return stage;

        UiNode MakeLayer(string name, string drawing, Vector2 size, Anchors anchors) =>
            new(name, new Image { Sprite = assets.Get<Sprite>($"{skin}_{drawing}"), TakesPointer = false }) { Anchors = anchors, Size = size };
    }
}
