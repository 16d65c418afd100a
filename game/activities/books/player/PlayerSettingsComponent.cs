namespace Zerin.ECS.V1;

/// <summary>How a book may be held.</summary>
public sealed record PlayerSettingsComponent(bool SupportsPortrait, bool SupportsLandscape);
