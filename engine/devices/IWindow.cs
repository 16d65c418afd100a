namespace Zerin.Engine;

/// <summary>What the player sees and touches.</summary>
public interface IWindow : IDisposable
{
    /// <summary>Size of the drawing surface in its own pixels.</summary>
    (int Width, int Height) PixelSize { get; }

    void Open();

    /// <summary>Hands over what the player did since the last call, a wish to close the window included.</summary>
    void ReadInput(InputState input);

    /// <summary>Shows a new picture.</summary>
    void Show(PictureMaker pictures);

    /// <summary>Rests until the next frame is due.</summary>
    void WaitForNextFrame(double seconds);
}
