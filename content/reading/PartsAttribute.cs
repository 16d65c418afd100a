namespace ContentPack.Reading;

/// <summary>What stands between the parts of a record that is written in one line, instead of " | ".</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class PartsAttribute(string between) : Attribute
{
    public string Between { get; } = between;
}
