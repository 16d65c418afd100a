/*
 * Sorts configured sounds by purpose; SoundFactory turns each value into a mixer group.
 */
namespace Zerin.AudioServices.V1.Core;

public enum AudioOutputChannel
{
    Background = 0,
    SoundEffects = 1,
    VoiceOver = 2,
    VoiceChat = 3,
    UserInterface = 4,
    Ambient = 5,
    Custom1 = 6,
    Custom2 = 7,
    Custom3 = 8,
}
