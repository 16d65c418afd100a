/*
 * Makes a sound on a node of its own and fills it from its configuration. Both ways go through
 * Make, which has the container resolve the sound for the node and then sets the clip. Without a
 * configuration the other settings stay as the sound itself begins.
 */
using System.Globalization;
using Zerin.AudioServices.V1.Interfaces;
using Zerin.Engine;
using Zerin.TorvikIoc.Core.V1.Interfaces;

namespace Zerin.AudioServices.V1.Core;

public sealed class SoundFactory(IContainer container, IAudioService audioService) : ISoundFactory
{
    public ISound CreateSound(string name, AudioClip? clip) => Make(new Node($"[Sound {name}]"), clip);

    public ISound CreateSound(string name, AudioClip? clip, ISoundConfig config)
    {
        // Made before its name is known, because the number comes from its Id: 255 gives
        // "-000000ff".
        var node = new Node("");
        // Sounds that may be heard several times at once can't share a name.
        var number = config.OverlapType == AudioOverlapType.CreateNew ? string.Create(CultureInfo.InvariantCulture, $"-{node.Id:x8}") : "";
        node.Name = $"[Sound {name}{number}]";
        var sound = Make(node, clip);
        sound.SoundName = config.SoundName + number;
        sound.Layer = config.Layer;
        sound.Loop = config.Loop;
        sound.DestroyOnComplete = config.DestroyOnComplete;
        // Drawn once, here: playing the same sound again doesn't draw anew.
        sound.Pitch = Dice.Float(config.PitchMin, config.PitchMax);
        sound.Volume = Dice.Float(config.VolumeMin, config.VolumeMax);
        sound.Time = config.Time;
        sound.OverlapType = config.OverlapType;
        // The group is null where no bound mixer has one of that name.
        sound.SetAudioMixerGroup(audioService.GetMixerGroup(GroupOf(config.OutputChannel)));
        return sound;
    }

    private static string GroupOf(AudioOutputChannel channel) => channel switch
    {
        AudioOutputChannel.Background or AudioOutputChannel.Ambient => "BGM",
        AudioOutputChannel.VoiceOver or AudioOutputChannel.VoiceChat => "Voice",
        _ => "SFX",
    };

    private ISound Make(Node node, AudioClip? clip)
    {
        node.SetParent(null);
        var sound = container.Resolve<ISound>(node);
        sound.SetClip(clip);
        return sound;
    }
}
