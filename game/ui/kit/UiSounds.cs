using App.Audio;
using Zerin.Engine;
using Zerin.State;

namespace App.UI.Kit;

/// <summary>The answers of controls to a finger. They stay in memory, so that none comes late.</summary>
public static class UiSounds
{
    public const string Press = "sound_press";
    public const string Back = "sound_back";
    public const string Tab = "sound_tab";
    public const string Wrong = "sound_wrong";
    public const string OpenPopup = "sound_open_popup";
    public const string ClosePopup = "sound_close_popup";
    public const string PageTurn = "sound_page_turn";

    private static Shelf Own => Game.Current.Single<Shelf>();

    /// <summary>Loads the sound before it is needed.</summary>
    public static void Prepare(string address)
    {
        if (address.Length > 0 && !Own.Clips.ContainsKey(address) && Assets.Exists(address))
        {
            Own.Clips[address] = Assets.Load<AudioClip>(address);
        }
    }

    public static void Play(string address)
    {
        Prepare(address);
        if (Own.Clips.TryGetValue(address, out var clip))
        {
            GlobalContext.Context.Find<IAudioPlayer>()?.PlaySFX(clip.Result);
        }
    }

    private sealed class Shelf
    {
        public Shelf() => Game.Current.Quitting += () =>
        {
            foreach (var clip in Clips.Values)
            {
                clip.Release();
            }
        };

        public Dictionary<string, AssetHandle<AudioClip>> Clips { get; } = [];
    }
}
