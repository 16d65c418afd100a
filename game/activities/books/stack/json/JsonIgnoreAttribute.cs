namespace Zerin.JsonServices.V1.Attributes;

/// <summary>For what makes no sense outside the running game, such as a callback.</summary>
public sealed class JsonIgnoreAttribute : JsonAttribute;
