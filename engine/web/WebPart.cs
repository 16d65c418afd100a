namespace Zerin.Engine;

/// <summary>A piece of a web page. Links and buttons lead to their target, as the page wrote it.</summary>
/// <param name="Text">Its words; of a field, those of its label.</param>
/// <param name="Name">Of a field or a button that sends something: what its value is called there.</param>
/// <param name="Value">What is sent: of a field, what it begins with.</param>
public sealed record WebPart(WebPartKind Kind, string Text, string Target = "", string Name = "", string Value = "");
