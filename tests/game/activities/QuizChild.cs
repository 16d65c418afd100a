using App.TrueOrFalse.Scripts;
using Kivo.Tests.Play;
using Zerin.Engine;

namespace Kivo.Tests.Understanding;

/// <summary>Says yes and no by turns.</summary>
internal sealed class QuizChild : ISkill
{
    private bool _saysYes;

    public bool Use(GameDriver game)
    {
        if (Scene.FindAll<TrueOrFalseGame>().FirstOrDefault() is not { Stage.Buttons.AreActive: true })
        {
            return false;
        }

        _saysYes = !_saysYes;
        game.Click(_saysYes ? "yes" : "no");
        return true;
    }
}
