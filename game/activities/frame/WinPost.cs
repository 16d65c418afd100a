using App.Account;
using App.ErrorHandler.Scripts;
using App.Services.Identity;
using Google.Protobuf;
using Kivo.Api;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Zerin.Engine;

namespace App.Activities.Frame;

/// <summary>
/// Brings to the service what children have won. Each win is written down first, so that neither a service that hangs nor a
/// game that is switched off costs a star; what could not be sent goes later, or at the next start.
/// </summary>
public sealed class WinPost
{
    private const string PreferenceKey = "wins_to_send";
    private const int PauseMs = 10_000;

    private readonly Dictionary<Guid, Win> _wins = Read();

    // A win that two send at once would earn its tickets twice.
    private readonly HashSet<Guid> _onTheWay = [];
    private bool _isSendingLater;
    private int _ofOtherFamilies;

    /// <summary>The service knows of one more win. Whoever shows stars and tickets looks at them again.</summary>
    public event Action? Arrived;

    /// <summary>That of this game.</summary>
    public static WinPost Current => Game.Current.Single<WinPost>();

    /// <summary>Nobody answers, or the disk is full: that may change.</summary>
    public static bool CanGoLater(ApiException failure) => failure.ErrorCode is 0 or ErrorCodes.CannotSave;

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
        _wins[win.Id] = win;
        Write();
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
            if (win.Session.Length == 0)
            {
                win = win with { Session = (await OpenSession(api, win, args)).ActivitySessionUuid };
                Keep(win);
            }

            var request = new PsActivitySession.EndRequest
            {
                ProfileUuid = win.Child,
                ActivitySessionUuid = win.Session,
                StarsEarned = win.Stars,
                Score = win.Score,
                TicketingLevel = win.TicketingLevel,
            };
            var reply = await api.RequestProtobuf<PsActivitySession.EndResponse>("activity_end", request.ToByteArray(), args, isCritical: false);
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

    private static Dictionary<Guid, Win> Read()
    {
        var text = Preferences.GetString(PreferenceKey, "[]");
        try
        {
            return JArray.Parse(text).Select(ReadOne).OfType<Win>().ToDictionary(static win => win.Id);
        }
        catch (JsonException e)
        {
            Log.Error($"What children have won and nobody has sent yet can't be read, and is lost: {text} ({e.Message})");
            return [];
        }
    }

    // One that is broken doesn't cost the others.
    private static Win? ReadOne(JToken entry)
    {
        try
        {
            return entry.ToObject<Win>();
        }
        catch (JsonException e)
        {
            Log.Error($"A win can't be read, and is lost: {entry.ToString(Formatting.None)} ({e.Message})");
            return null;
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
        _wins.Remove(win.Id);
        Write();
    }

    private void Write() => Preferences.SetString(PreferenceKey, JsonConvert.SerializeObject(_wins.Values));
}
