/*
 * Pairs a display's size with its refresh rate, compared by value.
 */
namespace Zerin.Engine;

public readonly record struct DisplayMode(int Width, int Height, float RefreshRate);
