using App.Activities.Speaking;
using App.SpeechActivities;
using App.SpeechProduction.Scripts.Game;
using Kivo.Tests.Play;
using Zerin.Engine;

namespace Kivo.Tests.Speaking;

/// <summary>Goes on without a microphone, and speaks whenever it may: once the large one is pressed, or where it opens by itself.</summary>
internal sealed class SpeakingChild : ISkill
{
    private bool _isSpeaking;

    public bool Use(GameDriver game)
    {
        if (!Scene.FindAll<SpeechGame>().Any())
        {
            return false;
        }

        if (game.TryFind("Play without") is { } goOn)
        {
            game.Click(goOn);
            return true;
        }

        var microphone = game.TryFind("Speak") as SpeechProductionMicrophone;
        if (microphone is null || (_isSpeaking && microphone.State != MicrophoneState.Idle))
        {
            _isSpeaking &= microphone is not null;
            return false;
        }

        if (microphone.State == MicrophoneState.Idle)
        {
            game.Click(microphone);
        }

        return _isSpeaking = true;
    }
}
