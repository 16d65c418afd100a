using Zerin.UIServices.V1.Core;

namespace Zerin.UIServices.V1.Interfaces;

/// <summary>Pictures of cursors by their names.</summary>
public interface ICursorResolver
{
    void AddCursorData(string cursorName, ICursorData cursorData);

    ICursorData? GetCursorData(string? cursorName);

    ICursorData? RemoveCursorData(string cursorName);

    /// <summary>For what is bound to no cursor of its own. Null leaves the one that is there.</summary>
    string? GetDefaultCursor(CursorBindingType type);

    void SetDefaultCursor(string cursorName, CursorBindingType type);
}
