namespace Zerin.TorvikIoc.Core.V1;

/// <summary>The container fills what is marked so.</summary>
[AttributeUsage(AttributeTargets.Parameter | AttributeTargets.Method | AttributeTargets.Field | AttributeTargets.Property)]
public sealed class InjectAttribute(string category = "") : Attribute
{
    public object? Category { get; } = category.Length == 0 ? null : category;
}
