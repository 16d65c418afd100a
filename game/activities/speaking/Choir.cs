using App.UI.Audio;
using App.UI.Kit;
using Zerin.Engine;

namespace App.Activities.Speaking;

/// <summary>Up to three friends who look into the picture from below, and say something together with the child.</summary>
internal sealed class Choir : UiNode
{
    private const float Width = 250;
    private const float Height = 280;
    private const float Sunk = 40;
    private const float SlideSeconds = 0.4f;
    private const float Stagger = 0.12f;
    private const float Softer = 0.55f;

    private static readonly string[] Singers = [Speakers.Kivo, Speakers.Gus, Speakers.Mo, Speakers.Pip];

    // One speaks as it was recorded, one is small and one is large.
    private static readonly float[] Heights = [1, 1.16f, 0.88f];

    private readonly List<UiNode> _places = [];

    /// <param name="leader">Stands there already.</param>
    public Choir(string leader) : base("Choir", new Canvas { Order = 1 })
    {
        string[] singers = [.. Singers.Intersect(Speakers.Met).Where(singer => singer != leader).Take(Heights.Length)];
        foreach (var (number, singer) in singers.Index())
        {
            var place = new UiNode(singer, new CharacterFigure { Who = singer, Animation = "idle" })
            {
                Anchors = Anchors.BottomRight,
                Size = new(Width, Height),
                At = new(-60 - ((singers.Length - 1 - number) * Width * 0.86f), -Height),
            };
            _places.Add(place);
            Children.Add(place);
        }
    }

    public void ComeUp() => Loop.Forget(Slide(-Sunk, Ease.BackOut));

    /// <param name="leader">Whose mouth is seen to move: one who was there before.</param>
    public async Task Say(AudioClip voice, string leader, CancellationToken ct)
    {
        foreach (var place in _places)
        {
            place.Need<CharacterFigure>().Play("cheer");
        }

        await Narrator.Say(Mix(voice), leader, ct);
    }

    public async Task Leave()
    {
        await Slide(-Height, Ease.QuadIn);
        Destroy();
    }

    private static AudioClip Mix(AudioClip voice)
    {
        var samples = new float[(int)(voice.Length * voice.SampleRate) * voice.Channels];
        voice.ReadSamples(samples);
        var together = new float[(int)(samples.Length / Heights.Min())];
        foreach (var height in Heights)
        {
            for (var i = 0; (int)(i * height) < samples.Length && i < together.Length; i++)
            {
                together[i] += Softer * samples[(int)(i * height)];
            }
        }

        return AudioClip.FromSamples("chorus", together, voice.SampleRate, voice.Channels);
    }

    private Task Slide(float y, Ease ease) =>
        Task.WhenAll(_places.Select((place, number) => place.SlideYTo(y, SlideSeconds).After(number * Stagger).Eased(ease).Ended));
}
