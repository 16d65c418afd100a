using Zerin.Engine;

namespace App.LearningPath.Scripts;

/// <summary>Remembers which child has seen the film of which world.</summary>
public sealed class InterstitialTracker(string profileUuid, string environmentLabel)
{
    private readonly string _preferenceKey = $"interstitial_video_{environmentLabel}_{profileUuid}";
    private bool? _isViewed;

    /// <summary>True once; from then on the film counts as seen.</summary>
    public bool ShowInterstitialVideo()
    {
        if (HasBeenViewed())
        {
            return false;
        }

        MarkViewed();
        return true;
    }

    public bool HasBeenViewed() => _isViewed ??= Preferences.GetInt(_preferenceKey, 0) > 0;

    public void MarkViewed() => Mark(true);

    public void ClearRecord() => Mark(false);

    private void Mark(bool isViewed)
    {
        _isViewed = isViewed;
        Preferences.SetInt(_preferenceKey, isViewed ? 1 : 0);
    }
}
