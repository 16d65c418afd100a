using App.Audio;
using Kivo.Rules;
using Zerin.Engine;
using Zerin.State;

namespace App.UI.Kit;

/// <summary>The answers of controls to a finger. They stay in memory, so that none comes late.</summary>
public static class UiSounds
{
    public const string Press = OwnEffects.Press;
    public const string Back = OwnEffects.Back;
    public const string Tab = OwnEffects.Tab;
    public const string Wrong = OwnEffects.Wrong;
    public const string OpenPopup = OwnEffects.OpenPopup;
    public const string ClosePopup = OwnEffects.ClosePopup;
    public const string PageTurn = OwnEffects.PageTurn;

    private static readonly string[] Usual = [Press, Back, Tab, Wrong, OpenPopup, ClosePopup, PageTurn];

    private static Shelf Own => Game.Current.Single<Shelf>();

    /// <summary>Loads the sound, and the usual ones, before they are needed. Flows that end with the game need none any more.</summary>
    public static void Prepare(string address)
    {
        foreach (var sound in Usual.Append(address))
        {
            if (!Game.Current.IsQuitAsked && !Own.Clips.ContainsKey(sound) && Assets.Exists(sound))
            {
                Own.Clips[sound] = Assets.Load<AudioClip>(sound);
            }
        }
    }

    /// <summary>Ends when all of them are at hand, for what answers the first touch with a sound.</summary>
    public static Task Ready() => Task.WhenAll(Own.Clips.Values.Select(static clip => clip.Wait()));

    public static void Play(string address)
    {
        if (address.Length > 0)
        {
            Prepare(address);
            GlobalContext.Context.Find<IAudioPlayer>()?.PlaySFX(Own.Clips.GetValueOrDefault(address).Result);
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
