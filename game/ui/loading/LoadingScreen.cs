using Zerin.Engine;
using Zerin.State;

namespace App.Loading;

/// <summary>
/// Covers the screen for as long as it is asked to, but at least long enough not to flash. A cover that is on its way out
/// when it is asked for again stays.
/// </summary>
public sealed class LoadingScreen : Component, ILoadingScreen, IOnReleaseBind
{
    private const float IndicatorAlpha = 0.7f;
    private const float TweenTime = 0.2f;

    private IFullLoader? _activeFullLoader;
    private float _timer;
    private int _turn;
    private bool _isFullUp;
    private bool _isIndicatorUp;

    public required CanvasGroup Indicator { get; init; }

    public required IReadOnlyDictionary<LoadingScreenType, IFullLoader> FullLoadingScreens { get; init; }

    /// <summary>In seconds, fading not counted.</summary>
    public float MinTimeShown { get; init; } = 0.2f;

    public async Task ShowFull(LoadingScreenType loadingScreenType)
    {
        if (_isFullUp)
        {
            return;
        }

        _turn++;
        _isFullUp = true;
        _timer = 0;
        _activeFullLoader ??= FullLoadingScreens[loadingScreenType];
        await _activeFullLoader.Show();
    }

    public void ShowIndicator()
    {
        if (!_isIndicatorUp)
        {
            _isIndicatorUp = true;
            Indicator.Node.Active = true;
            Indicator.FadeTo(IndicatorAlpha, TweenTime);
        }
    }

    public async Task HideFull()
    {
        if (!_isFullUp || _activeFullLoader is not { } loader)
        {
            return;
        }

        var turn = ++_turn;
        _isFullUp = false;
        await Loop.Until(() => loader.IsActive || turn != _turn, Token);
        if (turn == _turn)
        {
            await loader.Hide(() => _timer >= MinTimeShown);
        }

        if (turn == _turn)
        {
            _activeFullLoader = null;
            if (Scene.FindAll<SplashScreen.SplashScreen>().FirstOrDefault() is { } logo)
            {
                await Loop.Until(() => !logo.IsAlive, Token);
            }

            Log.Info($"{Scene.Active.Name} is open.");
        }
    }

    public void HideIndicator()
    {
        if (_isIndicatorUp)
        {
            _isIndicatorUp = false;
            Indicator.FadeTo(0, TweenTime);
            Indicator.Node.Active = false;
        }
    }

    public bool IsFullLayoutUp() => _isFullUp;

    public void OnReleaseBind(Context context) => Node.Destroy();

    protected override void OnCreate()
    {
        Indicator.Alpha = 0;
        Indicator.Node.Active = false;
    }

    protected override void OnUpdate() => _timer += _activeFullLoader is { IsActive: true } ? Time.DeltaTime : 0;
}
