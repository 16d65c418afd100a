namespace Zerin.Engine;

/// <summary>A piece of a web page. Links and buttons lead to their target, as the page wrote it.</summary>
public sealed record WebPart(WebPartKind Kind, string Text, string Target = "");
