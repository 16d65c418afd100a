namespace Zerin.UIServices.V1.Core;

/// <summary>Names the node below the view whose component, or which itself, belongs into the member.</summary>
/// <param name="transformPathOrKey">Such as "panel/title"; empty for the view's own node.</param>
/// <param name="containerCategory">Only for controllers.</param>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class ChildReferenceAttribute(string transformPathOrKey = "", string containerCategory = "") : Attribute
{
    public string TransformPathOrKey { get; } = transformPathOrKey;

    public string ContainerCategory { get; } = containerCategory;
}
