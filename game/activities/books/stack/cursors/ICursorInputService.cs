namespace Zerin.UIServices.V1.Interfaces;

/// <summary>Follows the pointer and has it look as what lies below it asks for.</summary>
public interface ICursorInputService
{
    void SetEnabled(bool enabled);
}
