using Zerin.UIServices.V1.Interfaces;

namespace Zerin.UIServices.V1.Core;

public sealed class CursorResolver : ICursorResolver
{
    private readonly Dictionary<string, ICursorData> _dataMap = [];
    private readonly Dictionary<CursorBindingType, string> _defaultCursorMap = [];

    public void AddCursorData(string cursorName, ICursorData cursorData)
    {
        if (cursorName.Length > 0)
        {
            _dataMap[cursorName] = cursorData;
        }
    }

    public ICursorData? GetCursorData(string? cursorName) => cursorName is null ? null : _dataMap.GetValueOrDefault(cursorName);

    public ICursorData? RemoveCursorData(string cursorName) => _dataMap.Remove(cursorName, out var data) ? data : null;

    public string? GetDefaultCursor(CursorBindingType type) => _defaultCursorMap.GetValueOrDefault(type);

    public void SetDefaultCursor(string cursorName, CursorBindingType type) => _defaultCursorMap[type] = cursorName;
}
