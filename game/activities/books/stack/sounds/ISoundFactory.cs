/*
 * Makes sounds from a clip, with or without a configuration to fill their settings.
 */
using Zerin.Engine;

namespace Zerin.AudioServices.V1.Interfaces;

public interface ISoundFactory
{
    ISound CreateSound(string name, AudioClip? clip);

    ISound CreateSound(string name, AudioClip? clip, ISoundConfig config);
}
