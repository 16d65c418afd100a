using Zerin.Engine;

namespace Kivo.Tests.Play;

/// <summary>
/// How to get on in one kind of activity, for a child who would hardly ever finish it by chance. Classes with a skill are
/// found by themselves.
/// </summary>
internal interface ISkill
{
    /// <summary>Does one right thing. False where this kind isn't being played.</summary>
    bool Use(GameDriver game);
}
