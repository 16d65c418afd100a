using App.Account;
using App.ErrorHandler.Scripts;
using App.Services.Identity;
using Google.Protobuf;
using Kivo.Api;
using Zerin.Engine;

namespace App.Activities.Frame;

/// <summary>
/// Brings to the service what children have won. Each win is written down first, so that neither a service that hangs nor a
/// power cut costs a star; what could not be sent goes later, or at the next start.
/// </summary>
public sealed class WinPost
{
    private const int PauseMs = 10_000;
    private const int MostPatienceWithDiskMs = 7000;

    private readonly Dictionary<Guid, Win> _wins = WinFiles.ReadAll().ToDictionary(static win => win.Id);

    // A win that two send at once would earn its tickets twice.
    private readonly HashSet<Guid> _onTheWay = [];
    private Task<bool> _saved = Task.FromResult(true); // False when the disk refuses it.
    private bool _isSendingLater;
    private int _ofOtherFamilies;

    public WinPost() => Loop.Forget(TakeOver());

    /// <summary>The service knows of one more win. Whoever shows stars and tickets looks at them again.</summary>
    public event Action? Arrived;

    /// <summary>That of this game.</summary>
    public static WinPost Current => Game.Current.Single<WinPost>();

    /// <summary>Nobody answers, or the disk is full: that may change.</summary>
    public static bool CanGoLater(ApiException failure) => failure.ErrorCode is 0 or ErrorCodes.CannotSave;

    /// <summary>
    /// To be awaited before stars are seen: a child that has seen them finds them again, also when the power goes. A disk that
    /// refuses or hangs keeps nobody.
    /// </summary>
    public Task WaitForDisk(CancellationToken ct) => _saved.IsCompleted ? Task.CompletedTask : Loop.WithTimeout(_saved, MostPatienceWithDiskMs, ct);

    /// <summary>Whoever has won it brings it itself, and says with <see cref="LetGo"/> when that has ended.</summary>
    public void Hold(Win win)
    {
        _onTheWay.Add(win.Id);
        Keep(win);
    }

    public void LetGo(Win win) => _onTheWay.Remove(win.Id);

    /// <summary>Also for what has become known of a win meanwhile.</summary>
    public void Keep(Win win)
    {
        if (_wins.GetValueOrDefault(win.Id) != win)
        {
            _wins[win.Id] = win;
            _saved = WinFiles.Write(win);
        }
    }

    public async Task<PsActivitySession.StartResponse> OpenSession(IApi api, Win win, RequestArgs? args = null)
    {
        var request = new PsActivitySession.StartRequest
        {
            ProfileUuid = win.Child,
            LearningEnvironment = win.Environment,
            ActivityId = win.ActivityId,
            CostToPlay = win.CostToPlay,
            ActivityType = win.ActivityType,
            LessonId = win.LessonId,
        };
        return await api.RequestProtobuf<PsActivitySession.StartResponse>("activity_start", request.ToByteArray(), args, isCritical: false);
    }

    /// <summary>Fails when the service doesn't answer; the win goes later then. A refusal is an answer.</summary>
    public async Task<PsActivitySession.EndResponse> Send(IApi api, Win win, RequestArgs? args = null)
    {
        try
        {
            var isNewSession = win.Session.Length == 0;
            if (isNewSession)
            {
                win = win with { Session = (await OpenSession(api, win, args)).ActivitySessionUuid };
            }

            // Whoever didn't know its session after a power cut would open another one, and earn the tickets twice.
            Keep(win);
            await _saved;

            var request = new PsActivitySession.EndRequest
            {
                ProfileUuid = win.Child,
                ActivitySessionUuid = win.Session,
                StarsEarned = win.Stars,
                Score = win.Score,
                TicketingLevel = win.TicketingLevel,
            };
            var reply = await api.RequestProtobuf<PsActivitySession.EndResponse>("activity_end", request.ToByteArray(), args, isCritical: false);
            if (reply.ActivityId == 0 && !isNewSession)
            {
                Log.Warning($"The service has lost the session of activity {win.ActivityId} with a part of its data, and opens another one.");
                return await Send(api, win with { Session = "" }, args);
            }

            Drop(win);
            Arrived?.Invoke();
            return reply;
        }
        catch (ApiException e) when (!CanGoLater(e))
        {
            // What another family has won on this computer waits until it signs in again. The rest would be refused for ever.
            if (!IsOfOtherFamily(e))
            {
                Drop(win);
            }

            throw;
        }
    }

    /// <summary>Sends what is left, once. Ends also when nobody answers.</summary>
    /// <param name="family">Learns of the tickets.</param>
    public async Task SendLeft(IApi api, ProfileModel family, CancellationToken ct)
    {
        _ofOtherFamilies = 0;
        foreach (var win in _wins.Values.ToArray())
        {
            if (!_onTheWay.Add(win.Id))
            {
                continue;
            }

            try
            {
                var reply = await SendAlone(api, win).WaitAsync(ct);
                Log.Info($"What was won in activity {win.ActivityId} has arrived after all.");
                Show(win, reply, family);
            }
            catch (ApiException e)
            {
                _ofOtherFamilies += IsOfOtherFamily(e) ? 1 : 0;
                Log.Warning($"What was won in activity {win.ActivityId} is sent later: {e.Message}");
            }
        }
    }

    /// <summary>Tries again while the child plays on.</summary>
    public void SendLater(IApi api, ProfileModel family)
    {
        if (!_isSendingLater)
        {
            _isSendingLater = true;
            Loop.Forget(KeepSending(api, family, Application.RunToken));
        }
    }

    private static bool IsOfOtherFamily(ApiException refusal) =>
        refusal.ErrorCode == ErrorCodes.InvalidProfileUuid || SessionRefusals.EndSession(refusal.ErrorCode);

    // Goes on when its caller has gone.
    private async Task<PsActivitySession.EndResponse> SendAlone(IApi api, Win win)
    {
        try
        {
            return await Send(api, win, RequestArgs.For(isAsked: false));
        }
        finally
        {
            LetGo(win);
        }
    }

    // The path has counted the tickets without them.
    private static void Show(Win win, PsActivitySession.EndResponse reply, ProfileModel family)
    {
        if (reply.TicketsInfo?.TransactionInfo is { } balance && family.ActiveProfile is { } child && child.ProfileUuid == win.Child)
        {
            child.TicketsCount = balance.NewTicketTotal;
        }
    }

    private async Task KeepSending(IApi api, ProfileModel family, CancellationToken ct)
    {
        try
        {
            while (_wins.Count > _ofOtherFamilies)
            {
                await Loop.Delay(PauseMs, ct);
                await SendLeft(api, family, ct);
            }
        }
        finally
        {
            _isSendingLater = false;
        }
    }

    private void Drop(Win win)
    {
        if (_wins.Remove(win.Id))
        {
            _saved = WinFiles.Delete(win);
        }
    }

    private async Task TakeOver()
    {
        // Where the preferences can't be read now, they may hold some all the same: those wait for the next start.
        if (!WinFiles.HasOld)
        {
            return;
        }

        foreach (var win in WinFiles.ReadOld().Where(win => !_wins.ContainsKey(win.Id)))
        {
            Keep(win);
        }

        if (await _saved)
        {
            WinFiles.ForgetOld();
        }
    }
}
