using App.Activities.Frame;
using App.LearningPath.AdventureBook;
using App.UI.Audio;
using App.UI.Kit;
using App.Utilities;
using Zerin.Engine;

namespace App.AdventureBook.Scripts.UI;

/// <summary>An activity on a page: its picture and its stars. One that can't be played yet is grey and shakes its head.</summary>
public sealed class AdventureBookEntry : Component
{
    private const string NotYet = "voice_not_yet";
    private const string Grey = "_GrayscaleAmount";

    private Texture? _texture;
    private AdventureBookActivity? _activity;
    private bool _isShaking;

    public event Action<AdventureBookActivity>? OnButtonClick;

    public required CardButton Card { get; init; }

    public required Image Icon { get; init; }

    public required StarRow Stars { get; init; }

    public required KindSign Kind { get; init; }

    /// <summary>Answers a finger only when its picture has come.</summary>
    /// <param name="thumbnails">Address of the pictures, with a place for the activity's id.</param>
    public async Task UpdateContent(AdventureBookActivity activity, string thumbnails)
    {
        Stars.Won = activity.Node.StarsEarned;
        Card.Sound = activity.CanBePlayed ? UiSounds.Press : "";
        Icon.Material.SetFloat(Grey, activity.CanBePlayed ? 0 : 1);
        Icon.Alpha = 0;
        var texture = await DownloadUtilities.DownloadTexture2d(
            thumbnails.Replace("{{activity_id}}", $"{activity.Node.ActivityId}", StringComparison.Ordinal), retry: true);
        if (!IsAlive)
        {
            texture?.Dispose();
            return;
        }

        _texture = texture;
        _activity = activity;
        Icon.Texture = texture;
        Icon.FadeTo(1, Motion.DimSeconds);
    }

    protected override void OnCreate() => Card.Clicked += Answer;

    protected override void OnDestroy()
    {
        Card.Clicked -= Answer;
        Icon.Texture = null;
        _texture?.Dispose();
    }

    private void Answer()
    {
        if (_activity is { CanBePlayed: true })
        {
            OnButtonClick?.Invoke(_activity);
        }
        else if (!_isShaking)
        {
            _isShaking = true;
            Card.Face.SayNo().OnComplete(() => _isShaking = false);
            UiSounds.Play(UiSounds.Wrong);
            if (Assets.Exists(NotYet))
            {
                Loop.Forget(Narrator.Say(NotYet, Speakers.Kivo, Token));
            }
        }
    }
}
