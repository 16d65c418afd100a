namespace App.Loading;

/// <summary>The character on its way.</summary>
public sealed class DefaultLoader : FullLoader;
