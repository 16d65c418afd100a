using App.Services.Content;
using App.ZivOzaz.Scripts.Core;
using App.ZivOzaz.Scripts.Engine.AdoptionCenter;
using Zerin.AssetManagement;
using Zerin.Engine;

namespace App.ZivOzaz.Scripts.Kivo;

/// <summary>Fetches the pets that wait, and their pictures.</summary>
public sealed class ZivOzazAdoptionLoader : IDisposable
{
    /// <summary>Loaded before the centre is shown, or its pets would stand in the park for a moment.</summary>
    public const string Room = "zivozaz_adoption_bg";

    private const int AllPets = 999;

    private ZivOzazAdoptionSpriteReferences? _sprites;
    private ZivOzazAdoptionModel? _model;
    private List<AssetHandle<Sprite>> _petSpriteHandles = [];
    private readonly LoadedAssets _room = new();
    private bool _isOver;

    /// <summary>A first pet is chosen from a few and costs nothing.</summary>
    public required bool IsFirstVisit { get; init; }

    public required Action<AudioClip?> PlayVoice { get; init; }

    public async Task Init(ZivOzazAdoptionModel adoptionModel, ZivOzazAdoptionSpriteReferences adoptionSpriteReferences, ZivOzazAudio audio)
    {
        (_model, _sprites) = (adoptionModel, adoptionSpriteReferences);
        await (IsFirstVisit ? adoptionModel.ListFirstTimeAvailablePets() : adoptionModel.ListAvailablePets(AllPets));
        await LoadPetAssets();
        await _room.Load<Sprite>(Room, CancellationToken.None);
        PlayVoice(IsFirstVisit ? audio.ChooseAPetToHave : audio.AdoptAPet);
    }

    public async Task LoadPetAssets()
    {
        _petSpriteHandles = [];
        foreach (var pet in _model?.AvailablePets ?? [])
        {
            var sprite = await AddressableHelpers.GetAssetByAddress<Sprite>(AddressableHelpers.CreateAddressPath("zivozaz", pet.Label, pet.ColorOptions[0], "sprite"));
            if (_isOver)
            {
                sprite.Release(); // The child has left meanwhile.
                return;
            }

            _petSpriteHandles.Add(sprite);
        }

        _sprites?.AddPetSprites(_petSpriteHandles);
    }

    public void Dispose()
    {
        _isOver = true;
        AddressableHelpers.ReleaseAll(_petSpriteHandles);
        _sprites?.ReleaseSpriteReferences();
        _room.Release();
    }
}
