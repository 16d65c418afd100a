namespace Zerin.UIServices.V1.Core;

public sealed record CursorBinding(string Name, CursorBindingType Type);
