/*
 * Keeps one group's volume in decibels and gives AudioMixer the factor for it.
 */
namespace Zerin.Engine;

public sealed class MixerGroup(string name, string parameter)
{
    private const float Silence = -80;

    public string Name { get; } = name;
    public string Parameter { get; } = parameter;
    public float Decibels { get; set; }
    /// <summary>
    /// -20 gives 0.1, 0 gives 1; from -80 down it is exactly 0.
    /// </summary>
    public float Gain => Decibels <= Silence ? 0 : MathF.Pow(10, Decibels / 20);
}
