using App.Activities.Speaking;
using Kivo.Tests.Play;
using Zerin.Engine;

namespace Kivo.Tests.Speaking;

/// <summary>Goes on without a microphone, and presses the large one whenever it may speak.</summary>
internal sealed class SpeakingChild : ISkill
{
    private static readonly string[] Buttons = ["Play without", "Speak"];

    public bool Use(GameDriver game)
    {
        if (!Scene.FindAll<SpeechGame>().Any() || Array.Find(Buttons, name => game.TryFind(name) is not null) is not { } button)
        {
            return false;
        }

        game.Click(button);
        return true;
    }
}
