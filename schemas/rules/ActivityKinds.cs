using Google.Protobuf.Reflection;

namespace Kivo.Rules;

/// <summary>The content message of each kind of activity, by its type code. Each stands where its rules are.</summary>
public static class ActivityKinds
{
    private static readonly Dictionary<string, ActivityKindAttribute> Kinds =
        Attribute.GetCustomAttributes(typeof(ActivityKinds).Assembly, typeof(ActivityKindAttribute))
            .Cast<ActivityKindAttribute>().ToDictionary(static kind => kind.Type);

    public static IEnumerable<string> All => Kinds.Keys.Order(StringComparer.Ordinal);

    /// <summary>Null where there is no such kind.</summary>
    public static MessageDescriptor? Find(string type) => Kinds.GetValueOrDefault(type)?.Content;

    public static bool Contains(string type) => Kinds.ContainsKey(type);
}
