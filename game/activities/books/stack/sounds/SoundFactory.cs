using Zerin.AudioServices.V1.Interfaces;
using Zerin.Engine;
using Zerin.TorvikIoc.Core.V1.Interfaces;

namespace Zerin.AudioServices.V1.Core;

public sealed class SoundFactory(IContainer container) : ISoundFactory
{
    public ISound CreateSound(string name, AudioClip? clip)
    {
        var node = new Node($"[Sound {name}]");
        node.SetParent(null);
        var sound = container.Resolve<ISound>(node);
        sound.SetClip(clip);
        return sound;
    }
}
