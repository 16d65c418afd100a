using App.Activities.Books.Player;
using Zerin.AssetServices.V1.Core;
using Zerin.AssetServices.V1.Interfaces;
using Zerin.AudioServices.V1.Interfaces;
using Zerin.BookPlayer.V3.Interfaces;
using Zerin.Engine;
using Zerin.Promises.V1.Interfaces;

namespace Zerin.BookPlayer.V3;

/// <summary>Reads the book aloud. While a page's voice is on its way, the clock waits for it.</summary>
public sealed class ECSBookPlayerAudioController(
    IECSBookPlayerAPIService apiService, ISoundFactory soundFactory, IRemoteAssetService remoteAssetService) : IECSBookPlayerAudioController
{
    private const int PatienceSeconds = 10;
    private const int Attempts = 2;

    private AudioNode[] _nodes = [];
    private BookAudio? _now;

    // A recording that comes late must not mark a newer reading as ready.
    private int _run;

    public bool Initialized { get; private set; }

    public void SystemStart(IECSTimelineState state)
    {
        if (Initialized)
        {
            return;
        }

        _run++;
        _nodes =
        [
            .. apiService.SortEntitiesByStartTime(apiService.EntitiesContainingType("audio", "time"))
                .Select(entity => new AudioNode(TimeWindow.Of(entity), apiService.GetCdnUrl(entity.Read("audio", "url") ?? ""))),
        ];
        if (_nodes is [var first, ..])
        {
            Loop.Forget(LoadAudioNode(first, _run));
        }
        else
        {
            Initialized = true;
        }
    }

    public void SystemUpdate(double time, IECSTimelineState state)
    {
        if (!Initialized)
        {
            Log.Warning("Audio is not initialized");
            return;
        }

        if (state.CurrentState != TimelineState.Play)
        {
            _now?.Pause();
            return;
        }

        if (_now is not null && _now.AudioNode.IsTimeToPlay(time))
        {
            GoOn(_now, time);
            return;
        }

        _now?.Unload();
        _now = null;
        foreach (var node in _nodes.Where(node => !node.IsTimeToPlay(time)))
        {
            node.Release();
        }

        // Where two belong to the same moment, the one that began first is heard.
        if (Array.Find(_nodes, node => node.IsTimeToPlay(time)) is { } wanted)
        {
            Begin(wanted, time);
        }
    }

    public void SystemEnd(IECSTimelineState state)
    {
        _run++;
        Initialized = false;
        _now?.Unload();
        _now = null;
        Array.ForEach(_nodes, static node => node.Release());
        _nodes = [];
    }

    /// <summary>A recording that has come to its end is not begun again.</summary>
    private static void GoOn(BookAudio audio, double time)
    {
        if (!audio.IsPlaying && time - audio.AudioNode.StartTime < audio.AudioNode.AudioClip?.Length)
        {
            audio.PlayOrResume(time);
        }
    }

    private void Begin(AudioNode node, double time)
    {
        if (node.IsReady)
        {
            _now = new BookAudio(soundFactory.CreateSound("", node.AudioClip), node);
            _now.PlayOrResume(time);
        }
        else if (node.IsTimeToLoad(time) && !node.IsSilent)
        {
            Initialized = false;
            Loop.Forget(LoadAudioNode(node, _run));
        }
    }

    private async Task LoadAudioNode(AudioNode node, int run)
    {
        if (node.IsPending || node.IsReady)
        {
            return;
        }

        node.SetPending();
        for (var attempt = 0; attempt < Attempts && node.IsPending && run == _run; attempt++)
        {
            var request = GetAudioClip(node.Url);
            await Loop.WithTimeout(WaitForEnd(request), PatienceSeconds * 1000, CancellationToken.None); // The run knows whether it still counts.
            if (request.Value is { } clip && run == _run)
            {
                node.SetReady(clip);
            }
            else
            {
                request.RequestCancel();
                request.Value?.Dispose();
            }
        }

        if (run != _run)
        {
            return;
        }

        if (node.IsPending)
        {
            Log.Warning($"The recording {node.Url} can't be had; its page is shown without a voice.");
            node.SetSilent();
        }

        Initialized = true;
    }

    private static Task WaitForEnd(IPromise<AudioClip> request)
    {
        var end = new TaskCompletionSource();
        request.Finally(() => end.TrySetResult());
        return end.Task;
    }

    private IPromise<AudioClip> GetAudioClip(string url) => remoteAssetService.RequestAudioClip(new RemoteAssetRequest(url));
}
