namespace App.Loading;

/// <summary>The way to the hamsters.</summary>
public sealed class HamsterLoader : FullLoader;
