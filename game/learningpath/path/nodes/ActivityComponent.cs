using App.LearningPath.Path.Nodes;
using App.LearningPath.Scripts.Core;
using App.UI.Kit;
using App.Utilities;
using Zerin.Engine;
using Zerin.State;

namespace App.LearningPath.Scripts.NodeTypes.Components;

/// <summary>
/// An activity of the unit. While the character is on its way here the pictures are fetched; when it has arrived they
/// are shown in the bubble, and a tap plays.
/// </summary>
public sealed class ActivityComponent : NodeComponent
{
    private const int AssetRetrievalTimeoutSeconds = 4;
    private const string TapSound = "sound_node_tap";
    private const string Invitation = "voice_tap_to_play";
    private const string InvitationToBook = "voice_news_book";

    private ActivityData _data;
    private LearningPathAssets _assets = null!; // SetData gives everything before the first use.
    private LearningPathGame _lpGame = null!;
    private LearningPathInputModel _inputModel = null!;
    private TovabelModel _tovModel = null!;
    private Task<Sprite?>? _iconSprite;
    private Task<Sprite?>? _thumbnailSprite;
    private PlaceLook? _look;
    private bool _isHere;
    private bool _isLaunching;

    public bool IsComplete => _data.Node?.IsCompleted ?? false;

    /// <summary>The next one to play.</summary>
    public bool IsCurrent { get; private set; }

    /// <summary>It can be played. What comes later can't, whoever leads the character there.</summary>
    public bool IsOpen => IsComplete || IsCurrent;

    /// <summary>Where the character stood when the unit opened.</summary>
    public bool IsStart { get; private set; }

    public void SetData(
        ActivityData data, bool isStart, bool isCurrent, TovabelModel tovModel, LearningPathGame lpGame, LearningPathInputModel inputModel)
    {
        (_data, IsStart, IsCurrent) = (data, isStart, isCurrent);
        (_tovModel, _lpGame, _inputModel) = (tovModel, lpGame, inputModel);
        _assets = GlobalContext.GetContext(LearningPathAssets.ContextName).Need<LearningPathAssets>();
        Body.Name = $"{data.Node.ActivityId}: {data.Node.ActivityType}";
        _look = Body.Add(new PlaceLook { Assets = _assets, Activity = this, Input = inputModel });
        _tovModel.AddListener(FetchPicturesWhenHeadingHere);
        UiSounds.Prepare(TapSound);
    }

    public override void OnEnter() => _lpGame.UpdateLessonDisplay(_data.Node.Id);

    public override void OnArrive()
    {
        _isHere = true;
        if (IsOpen && !_inputModel.FocusOnPrize)
        {
            Loop.Forget(ShowThumbnail(Token));
        }
    }

    public override void OnExit()
    {
        _isHere = false;
        _assets.Thumbnail.Hide();
        _assets.Invitation.End(Invitation);
        _assets.Invitation.End(InvitationToBook);
    }

    /// <summary>What the server knows by now; the activity itself doesn't tell the path. What it doesn't say stays as it was.</summary>
    public void ShowStars(IReadOnlyDictionary<string, int> starsByNode)
    {
        var stars = starsByNode.GetValueOrDefault(_data.Node.Id, _data.Node.StarsEarned);
        _look?.ShowStars(stars, areNew: stars > _data.Node.StarsEarned);
        _data.Node.StarsEarned = stars;
    }

    /// <summary>Shows the child that its finger was felt.</summary>
    public void AnswerTap()
    {
        UiSounds.Play(TapSound);
        _look?.Press();
    }

    /// <summary>Plays, if the character is here.</summary>
    public void Play()
    {
        if (!_isHere || !IsOpen || _inputModel.FocusOnPrize || _isLaunching || GuiUtilities.IsPointerOverUgui() || ComingSoon.Answers(_data.Node.ActivityType))
        {
            return;
        }

        _isLaunching = true;
        _lpGame.DisableInput();
        Loop.Forget(Launch());
    }

    protected override void OnDestroy() => _tovModel?.RemoveListener(FetchPicturesWhenHeadingHere);

    private void FetchPicturesWhenHeadingHere(TovabelState state)
    {
        if (state.DestinationNode != Node.Id || _thumbnailSprite is not null)
        {
            return;
        }

        var subtype = _data.Node.ActivitySubtype;
        _iconSprite = _assets.GetIconByName(subtype.Length > 0 ? $"{_data.Node.ActivityType}_{subtype}" : _data.Node.ActivityType);
        _thumbnailSprite = _assets.GetThumbnailById(_data.Node.ActivityId);
    }

    private async Task ShowThumbnail(CancellationToken ct)
    {
        var (thumbnail, icon) = (_thumbnailSprite ?? Task.FromResult<Sprite?>(null), _iconSprite ?? Task.FromResult<Sprite?>(null));
        // Any end of the waiting will do, also that a picture can't be had.
        await Loop.WithTimeout(Loop.Until(() => thumbnail.IsCompleted && icon.IsCompleted, ct), AssetRetrievalTimeoutSeconds * 1000, ct);
        if (_isHere)
        {
            _assets.Thumbnail.Display(Node.Position, await IfThere(thumbnail), await IfThere(icon), Play);
            _assets.Invitation.Prepare(_lpGame.IsCourseDone ? InvitationToBook : Invitation);
        }
    }

    private static async Task<Sprite?> IfThere(Task<Sprite?> load) => load.IsCompletedSuccessfully ? await load : null;

    private async Task Launch()
    {
        if (!await _lpGame.Open(_data))
        {
            _isLaunching = false;
            _lpGame.EnableInput();
        }
    }
}
