namespace Zerin.JsonServices.V1.Attributes;

/// <summary>Tells how a member is written as JSON, and read.</summary>
[AttributeUsage(AttributeTargets.Property | AttributeTargets.Field)]
public abstract class JsonAttribute : Attribute;
