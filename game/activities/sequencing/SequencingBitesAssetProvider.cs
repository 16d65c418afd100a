using App.SequencingBites.Scripts.Core;
using App.SequencingBites.Scripts.Engine.Pet;
using App.Services.Content;
using Kivo.Rules;
using Newtonsoft.Json;
using Zerin.Engine;

namespace App.SequencingBites.Scripts;

/// <summary>Everything that the game shows and says. It is loaded at once and let go of together.</summary>
public sealed class SequencingBitesAssetProvider
{
    private const string Prefix = LpSequencingBites.GetSequencingBitesContentResponse.Machine;
    private const string PetPrefix = "zivozaz";

    private readonly LoadedAssets _assets = new();
    private string _title = "";

    public Sprite? BackgroundImage => _assets.Get<Sprite>($"{Prefix}_background");

    public Sprite? TitleImage => _assets.Get<Sprite>(_title);

    public AudioClip? BackgroundMusic => _assets.Get<AudioClip>($"{Prefix}_background_music");

    public AudioClip? LeverAudio => _assets.Get<AudioClip>(LpSequencingBites.GetSequencingBitesContentResponse.PullTheLever);

    public AudioClip? LeverPulledAudio => _assets.Get<AudioClip>($"{Prefix}_lever_pull_audio");

    public AudioClip? FoodTubeAudio => _assets.Get<AudioClip>($"{Prefix}_food_thru_tube_audio");

    public AudioClip? FoodFillingAudio => _assets.Get<AudioClip>($"{Prefix}_food_filling_audio");

    public AudioClip? FindVoice(string address) => address.Length > 0 ? _assets.Get<AudioClip>(address) : null;

    public Sprite? FindPicture(string address) => _assets.Get<Sprite>(address);

    public async Task LoadAllAssets(SequencingBitesDataModel model, LpSequencingBites.GetSequencingBitesContentResponse content, CancellationToken ct)
    {
        var game = content.Game;
        var own = content.MachineAssets.ToLookup(static asset => asset.Sort, static asset => asset.Address);
        _title = content.TitleAddress;
        LpSequencingBites.Feedback[] feedbacks = [game.Tutorial.Feedback, .. game.Rounds.Select(static round => round.Feedback)];
        LpSequencingBites.Tile[] tiles =
        [
            .. game.Tutorial.Tiles, .. game.Rounds.SelectMany(static round => round.Tiles),
            .. feedbacks.SelectMany(static feedback => feedback.Incorrect).SelectMany(static again => again.Tiles),
        ];
        LpActivityV2.Word[] targets = [game.Tutorial.Target, .. game.Rounds.Select(static round => round.Target)];
        string[] voices =
        [
            game.Instructions.Audio, .. targets.Select(static target => target.Audio), .. tiles.Select(static tile => tile.Audio).Where(static audio => audio.Length > 0),
            .. feedbacks.SelectMany(static feedback => feedback.Incorrect.Prepend(feedback.Correct)).Select(static feedback => feedback.Audio),
            .. game.Tutorial.Steps.Select(static step => step.Audio),
            .. own[AssetSort.Sound],
        ];
        await Task.WhenAll(
            _assets.NeedAll<Sprite>([.. own[AssetSort.Picture], .. targets.Select(static target => target.Image)], ct),
            _assets.LoadAll<AudioClip>(voices.Distinct(), ct),
            _assets.LoadAll<TextAsset>([.. own[AssetSort.Text], $"{PetPrefix}_{model.PetLabel}_atlas", $"{PetPrefix}_{model.PetLabel}_skeleton"], ct),
            _assets.Load<Texture>($"{PetPrefix}_{model.PetLabel}_{model.PetColor}", ct));
    }

    /// <param name="name">"machine" or "lever".</param>
    public SkeletonData BuildFigure(string name) => SkeletonData.Build(name, Text($"{Prefix}_{name}_atlas"), new Dictionary<string, Texture>(), Text($"{Prefix}_{name}_skeleton"));

    public SequencingBitesPet BuildPet(string label, string color)
    {
        var coats = new Dictionary<string, Texture>();
        if (_assets.Get<Texture>($"{PetPrefix}_{label}_{color}") is { } coat)
        {
            coats[color] = coat;
        }

        var figure = new Skeleton { Data = SkeletonData.Build(label, Text($"{PetPrefix}_{label}_atlas"), coats, Text($"{PetPrefix}_{label}_skeleton")) };
        _ = new Node("Pet", figure);
        var places = JsonConvert.DeserializeObject<Dictionary<string, PetInfo>>(Text($"{Prefix}_pet_transforms")) ?? [];
        return new SequencingBitesPet(label, figure, color, places);
    }

    public void Release() => _assets.Release();

    private string Text(string address) =>
        _assets.Get<TextAsset>(address)?.Text ?? throw new InvalidOperationException($"'{address}' is missing; the game can't be played without it.");
}
