namespace Kivo.Server.Learning;

/// <summary>A mistake in the content pack, told so that its author finds the place.</summary>
public sealed class ContentPackException(string file, string mistake) : StartException($"{file}: {mistake}");
