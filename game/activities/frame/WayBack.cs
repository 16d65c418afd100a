using App.ErrorHandler.Scripts;
using App.ErrorHandler.Scripts.Interface;
using App.Loading;
using App.Pressable.Scripts.Core;
using App.Pressable.Scripts.Interfaces;
using Kivo.Api;
using Zerin.Engine;
using Zerin.Navigation;

namespace App.Activities.Frame;

/// <summary>
/// The one way out of an activity. The back button, the end of the game and a failure all want to go, and only the first
/// of them does.
/// </summary>
public sealed class WayBack(Navigator navigator, ILoadingScreen loadingScreen, IErrorHandlerService errorHandler)
{
    private readonly CancellationToken _run = Application.RunToken;
    private IPressable? _button;
    private bool _hasGoneBack;

    /// <summary>The child pressed the back button, which leads out by itself.</summary>
    public event Action? LeftEarly;

    public bool IsTaken { get; private set; }

    /// <summary>
    /// The scene has gone, or will in this step, as the game begins again: what fails now is no fault of the page, and leads
    /// nowhere.
    /// </summary>
    public bool IsOver(CancellationToken ct) => ct.IsCancellationRequested || _run.IsCancellationRequested;

    /// <summary>From here on the child can leave.</summary>
    public async Task ShowButton(AssetReference template, CancellationToken ct)
    {
        _button = await PressableFactory.InstantiateButton(template).WaitAsync(ct);
        _button.OnPressed += OnButtonPressed;
        _button.Show();
    }

    /// <summary>Does what a tap on the button does, once it is there.</summary>
    public void PressButton()
    {
        if (!IsTaken)
        {
            _button?.Press();
        }
    }

    /// <summary>False when somebody else is leaving already.</summary>
    public bool Take()
    {
        if (IsTaken)
        {
            return false;
        }

        IsTaken = true;
        _button?.Hide();
        return true;
    }

    /// <summary>Covers the scene, so that nobody sees it go.</summary>
    public Task Cover() => loadingScreen.ShowFull(LoadingScreenType.DEFAULT);

    /// <summary>Opens a page that is no activity. When that fails, the child is told and comes back to where it was.</summary>
    public async Task Guard(Func<CancellationToken, Task> open, CancellationToken ct)
    {
        try
        {
            await open(ct);
        }
        catch (Exception e) when (!IsOver(ct))
        {
            Log.Exception(e, "The page can't be opened; the child is brought back to where it came from.");
            Apologize(e);
            await Cover().WaitAsync(ct);
            if (navigator.Count > 0)
            {
                navigator.Pop();
            }
        }
    }

    /// <summary>Tells of a failure, unless the client of the web services has done so.</summary>
    public void Apologize(Exception e)
    {
        if (e is not (ApiException or NoConnectionException or ServiceOutageException))
        {
            errorHandler.Tell(ErrorActionOptions.ActivityEnded);
        }
    }

    /// <summary>Opens the launcher's scene again, once.</summary>
    public void GoBack()
    {
        // When the game begins again in this very step, there is nothing left to go back to.
        if (!_hasGoneBack && navigator.Count > 0)
        {
            _hasGoneBack = true;
            navigator.Pop();
        }
    }

    public void Release()
    {
        if (_button is not null)
        {
            _button.OnPressed -= OnButtonPressed;
        }

        PressableFactory.ReleaseButtonReference();
    }

    private void OnButtonPressed()
    {
        (IsTaken, _hasGoneBack) = (true, true);
        LeftEarly?.Invoke();
    }
}
