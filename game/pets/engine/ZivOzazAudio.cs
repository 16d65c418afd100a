using App.Services.Content;
using Zerin.Engine;

/// <summary>The music of the pet park and what is said there. What can't be loaded stays silent.</summary>
public sealed class ZivOzazAudio
{
    private const string Host = "zivozaz_host_audio_";

    private static readonly string[] Addresses =
    [
        "zivozaz_bgm_audio", Host + "adopt_a_pet", Host + "adoption_center", Host + "choose_a_pet_to_have", Host + "not_enough_tickets",
        Host + "earn_tickets", Host + "proceed_further", Host + "pet_park", Host + "water", Host + "food", Host + "wash", Host + "play", Host + "close",
    ];

    private readonly LoadedAssets _clips = new();

    public AudioClip? BgmAudio => Find("zivozaz_bgm_audio");

    public AudioClip? AdoptAPet => Find(Host + "adopt_a_pet");

    public AudioClip? AdoptionCenter => Find(Host + "adoption_center");

    public AudioClip? ChooseAPetToHave => Find(Host + "choose_a_pet_to_have");

    public AudioClip? NotEnoughTickets => Find(Host + "not_enough_tickets");

    public AudioClip? EarnTickets => Find(Host + "earn_tickets");

    public AudioClip? ProceedFurther => Find(Host + "proceed_further");

    public AudioClip? ZivOzaz => Find(Host + "pet_park");

    public AudioClip? Water => Find(Host + "water");

    public AudioClip? Food => Find(Host + "food");

    public AudioClip? Wash => Find(Host + "wash");

    public AudioClip? Play => Find(Host + "play");

    public AudioClip? Close => Find(Host + "close");

    public async Task LoadAssets()
    {
        foreach (var address in Addresses)
        {
            await _clips.Load<AudioClip>(address, CancellationToken.None);
        }
    }

    public void UnloadAll() => _clips.Release();

    private AudioClip? Find(string address) => _clips.Get<AudioClip>(address);
}
