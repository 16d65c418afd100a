using App.UI.Kit;
using Zerin.AssetManagement;
using Zerin.Engine;

namespace App.SongPlayer;

/// <summary>Shows on the song's cover what is just being sung, for every word that a child learns in the course.</summary>
internal sealed class SungThing : Component
{
    private const float ShownSeconds = 2;

    private readonly Plate _ground = new() { Radius = Corner.Card };
    private readonly PictureBox _picture = new("Thing", "") { Size = new(250) };
    private UiNode? _card;
    private float _secondsLeft;
    private int _count;

    /// <summary>To be awaited behind the loading screen.</summary>
    public static Task Load() => AddressableMapping.LoadConfig(AddressableMapping.VocabWordsImages);

    public void Name(string word)
    {
        if (AddressOf(word) is not { } address || _card is null)
        {
            return;
        }

        _secondsLeft = ShownSeconds;
        if (_picture.Address != address || !_card.Active)
        {
            _ground.Fill = Palette.Tints[_count++ % Palette.Tints.Count];
            _picture.Address = address;
            _card.Active = true;
            _picture.PopIn();
        }
    }

    protected override void OnCreate()
    {
        _card = new UiNode("Sung", _ground) { Anchors = Anchors.Fill, Size = default, Active = false, Children = { _picture } };
        Node.Children.Add(_card);
    }

    protected override void OnUpdate()
    {
        if (_card is { Active: true } && (_secondsLeft -= Time.DeltaTime) <= 0)
        {
            _card.Active = false;
        }
    }

    private static string? AddressOf(string word)
    {
        var plain = word.Trim('"', ',', '.', '!', '?', '\'').ToLowerInvariant();
        return new[] { plain, plain.TrimEnd('s') }
            .Select(static name => $"shared_images_words_{AddressableMapping.GetAddressFromConfig(AddressableMapping.VocabWordsImages, name)}")
            .FirstOrDefault(Assets.Exists);
    }
}
