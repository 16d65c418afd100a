using App.LearningPath.Path.Nodes;
using App.LearningPath.Path.Scenes;
using App.LearningPath.Scripts.UI;
using Zerin.Engine;
using Zerin.State;

namespace App.LearningPath.Scripts.NodeTypes.Components;

/// <summary>
/// A chest of the unit. The prize is the child's when the server has said so; if it can't, the chest closes and waits to
/// be opened again.
/// </summary>
public sealed class PrizeComponent : NodeComponent
{
    private const string Invitation = "voice_open_chest";

    private PrizeData _data;
    private LearningPathModel _model = null!; // SetData gives it before the first use.
    private LearningPathGame _game = null!;
    private LearningPathAssets _assets = null!;
    private ClosedPlace? _place;
    private Chest? _chest;
    private Task<bool> _claim = Task.FromResult(false);
    private int _ticketsInTheEnd;
    private Action? _onOpen;
    private Action? _onComplete;
    private Action? _onFailed;

    public bool IsEarned => _data.Node.IsEarned;

    /// <summary>The chest is there and closed.</summary>
    public bool NeedsClaiming { get; private set; }

    public void SetData(PrizeData data, LearningPathModel model)
    {
        (_data, _model) = (data, model);
        _game = GlobalContext.GetContext(LearningPathGame.LEARNING_PATH_KEY).Need<LearningPathGame>();
        _assets = GlobalContext.GetContext(LearningPathAssets.ContextName).Need<LearningPathAssets>();
        Body.Name = $"Chest: {data.Node.Id}";
        if (IsEarned)
        {
            PutChest().ShowOpened(data);
        }
        else
        {
            _place = Body.Add(new ClosedPlace { Disc = PathThings.PrizePlace() });
            Body.Children.Add(_place.Disc);
        }
    }

    /// <summary>Brings the chest out, once. It drops when the character has come.</summary>
    public void SetActive()
    {
        if (_chest is not null)
        {
            return;
        }

        NeedsClaiming = true;
        _chest = PutChest();
        _chest.SetData(_data, onOpen: Open, onTicket: () => CountTickets(1), onComplete: () => Loop.Forget(EndClaim(Token)));
        if (_game.IntroComplete.HasFired)
        {
            Drop();
        }
        else
        {
            _game.IntroComplete.AddListener(Drop);
        }
    }

    /// <summary>Asks to be opened, if it waits.</summary>
    public void Call()
    {
        if (NeedsClaiming)
        {
            _chest?.Call();
            _assets.Invitation.Say(Invitation);
        }
    }

    public override void OnEnter() => _game.UpdateLessonDisplay(_model.Activities[_data.LessonId][0].Node.Id);

    public void AddOnOpenListener(Action callback) => _onOpen += callback;

    /// <summary>The prizes have flown, and they are the child's.</summary>
    public void AddOnPrizeClaimCompleteListener(Action callback) => _onComplete += callback;

    /// <summary>The server could not be asked; the chest is closed again.</summary>
    public void AddOnPrizeClaimFailedListener(Action callback) => _onFailed += callback;

    private Chest PutChest()
    {
        var chest = _assets.Prizes.GetChest(Node.Position);
        chest.Node.SetParent(Body);
        return chest;
    }

    private void Drop()
    {
        _place?.Disc.Destroy();
        _place?.Enabled = false;
        _chest?.Drop();
        _assets.Invitation.Say(Invitation);
    }

    private void Open()
    {
        NeedsClaiming = false;
        _ticketsInTheEnd = _game.ShownTickets;
        _assets.Invitation.End();
        _onOpen?.Invoke();
        _claim = Claim();
    }

    private async Task<bool> Claim()
    {
        PsLesson.EarnPrizeResponse response;
        try
        {
            response = await _assets.Prizes.Earn(_data);
        }
        catch (Exception e) when (e is not OperationCanceledException)
        {
            Log.Warning($"The chest '{_data.Node.Id}' could not be claimed; it closes and can be opened again: {e.Message}");
            return false;
        }

        // Marked on the node that the model keeps, also when the child has left the path meanwhile.
        _data.Node.IsEarned = true;
        if (IsAlive)
        {
            _model.UpdatePrizeData(_data);
            _ticketsInTheEnd += _data.Node.Contents?.Tickets ?? 0;
        }

        _assets.Prizes.Report(_data, response, _model);
        return true;
    }

    /// <summary>
    /// The counter goes up as they land, once they are the child's. Whoever comes back to the window meanwhile sees all of them at once.
    /// </summary>
    private void CountTickets(int count)
    {
        count = Math.Min(count, _ticketsInTheEnd - _game.ShownTickets);
        if (count > 0)
        {
            _game.AddTickets(count);
        }
    }

    private async Task EndClaim(CancellationToken ct)
    {
        if (await _claim.WaitAsync(ct))
        {
            CountTickets(int.MaxValue); // Those that landed before the answer came.
            _onComplete?.Invoke();
            return;
        }

        NeedsClaiming = true;
        _assets.Invitation.Prepare(Invitation);
        _chest?.Close();
        _onFailed?.Invoke();
    }
}
