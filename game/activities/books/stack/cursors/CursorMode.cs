namespace Zerin.UIServices.V1.Core;

/// <summary>Who draws the pointer. Here it is the computer in either case: it follows the hand sooner than a picture of the game could.</summary>
public enum CursorMode
{
    Automatic = 0,
    ForcedSoftware = 1,
}
