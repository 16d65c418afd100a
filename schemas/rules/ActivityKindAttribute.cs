using Google.Protobuf;
using Google.Protobuf.Reflection;

namespace Kivo.Rules;

/// <summary>Names a kind of activity, as the service does: "WORD_TAPPER".</summary>
/// <typeparam name="T">Its content.</typeparam>
[AttributeUsage(AttributeTargets.Assembly, AllowMultiple = true)]
internal sealed class ActivityKindAttribute<T>(string type) : ActivityKindAttribute(type)
    where T : IMessage, ICheckedContent, new()
{
    public override MessageDescriptor Content => new T().Descriptor;
}

[AttributeUsage(AttributeTargets.Assembly, AllowMultiple = true)]
internal abstract class ActivityKindAttribute(string type) : Attribute
{
    public string Type => type;

    public abstract MessageDescriptor Content { get; }
}
