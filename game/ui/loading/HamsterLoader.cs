using App.UI.Loading;

namespace App.Loading;

/// <summary>The way to the hamsters: those of the town's clouds, behind which one runs if it takes long.</summary>
public sealed class HamsterLoader : CloudLoader;
