/*
 * Reads the fields that activity contents share by their protobuf names, through each message's
 * descriptor, so the message types need no common base class.
 */
using Google.Protobuf;

namespace App.Activities.Frame;

/// <summary>What the contents of all kinds of activities begin with.</summary>
public sealed class ContentHead
{
    private ContentHead(IMessage content)
    {
        ActivityId = Read<int>(content, "activity_id");
        ActivityType = Read<string>(content, "activity_type") ?? "";
        Scoring = Read<LpActivityV2.ActivityScoring>(content, "activity_scoring") ?? new();
        CatalogPaths = Read<LpActivityV2.CatalogPaths>(content, "catalog_paths") ?? new();
        Stars = new StarTable(Scoring.StarsEarned);
    }

    public int ActivityId { get; }

    public string ActivityType { get; }

    public LpActivityV2.ActivityScoring Scoring { get; }

    /// <summary>Empty for kinds without catalogs of their own.</summary>
    public LpActivityV2.CatalogPaths CatalogPaths { get; }

    public StarTable Stars { get; }

    public static ContentHead Of(IMessage content) => new(content);

    /// <summary>
    /// A field the message type doesn't have gives 0 or null, and the constructor turns null into
    /// an empty value. A field found with another type fails in the cast.
    /// </summary>
    private static T? Read<T>(IMessage content, string field) =>
        content.Descriptor.FindFieldByName(field) is { } found ? (T?)found.Accessor.GetValue(content) : default;
}
