namespace ContentPack;

/// <summary>Something the narrator says, from voices/lines.json. <c>Say</c> is the same as it has to be spelt to sound right.</summary>
public sealed record Line(string Id, string Text, string? Say = null);
