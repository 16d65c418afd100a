namespace Zerin.TorvikIoc.Core.V1;

/// <summary>The constructor to use where there are several, or a static method that makes the object.</summary>
[AttributeUsage(AttributeTargets.Constructor | AttributeTargets.Method)]
public sealed class ConstructorAttribute : Attribute;
