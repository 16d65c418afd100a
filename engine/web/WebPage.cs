namespace Zerin.Engine;

/// <summary>What is left of a web page without scripts and styles: its title and its parts from top to bottom.</summary>
public sealed record WebPage(string Address, string Title, IReadOnlyList<WebPart> Parts);
