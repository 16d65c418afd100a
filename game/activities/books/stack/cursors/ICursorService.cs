using Zerin.Engine;
using Zerin.UIServices.V1.Core;

namespace Zerin.UIServices.V1.Interfaces;

/// <summary>Knows over which things the pointer looks different.</summary>
public interface ICursorService
{
    /// <summary>Null while it is the computer's own.</summary>
    string? ActiveCursorName { get; }

    ICursorResolver CursorResolver { get; }

    void SetCursor(string? cursorName);

    void SetDefaultCursor();

    /// <summary>Whether any of the things can be seen now.</summary>
    bool HasActiveBinding { get; }

    bool HasBinding(Node? node);

    CursorBinding? GetCustomBinding(Node node, CursorBindingType type);

    /// <summary>A cursor that only this thing has.</summary>
    void BindCustomCursor(Node node, CursorBinding binding);

    void UnbindCustomCursor(Node node, CursorBinding binding);

    /// <summary>The usual cursors of what can be touched.</summary>
    void Bind(Node node);

    /// <summary>Takes all of them away. What is destroyed is forgotten by itself.</summary>
    void Unbind(Node node);
}
