namespace Zerin.Engine;

/// <summary>A component that <see cref="AnimationRunner"/> moves on while it is switched on.</summary>
internal interface IAnimated
{
    void Step(float seconds);
}
