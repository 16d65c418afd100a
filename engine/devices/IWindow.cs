using System.Numerics;

namespace Zerin.Engine;

/// <summary>What the player sees and touches. What a window doesn't say by itself holds for one that can't be changed.</summary>
public interface IWindow : IDisposable
{
    /// <summary>Size of the drawing surface in its own pixels.</summary>
    (int Width, int Height) PixelSize { get; }

    /// <summary>What the display that it stands on shows now.</summary>
    DisplayMode Mode => new(PixelSize.Width, PixelSize.Height, 60);

    /// <summary>What that display could show.</summary>
    IReadOnlyList<DisplayMode> Modes => [Mode];

    bool IsFullScreen => false;

    /// <summary>False while it is minimised or covered by others: then nothing needs to be drawn.</summary>
    bool IsSeen => true;

    float Dpi => 96;

    void Open();

    void Resize(int width, int height, bool fullScreen) { }

    /// <summary>The small picture by which it is found among the other windows.</summary>
    void ShowIcon(Texture icon) { }

    /// <summary>Shows it before all others, also when it was minimised.</summary>
    void ComeToFront() { }

    /// <summary>How the mouse's pointer looks; null for the computer's own.</summary>
    void ShowPointer(Texture? picture, Vector2 tip) { }

    /// <summary>For other programs to paste.</summary>
    void CopyText(string text) { }

    /// <summary>What was copied last, here or in another program.</summary>
    string CopiedText => "";

    /// <summary>Whether the computer may not fall asleep, though nobody touches it.</summary>
    void KeepAwake(bool isWatched) { }

    /// <summary>
    /// Whether a text field waits for letters. Only then keys may be put together to others, and a tablet shows its
    /// keyboard on the screen.
    /// </summary>
    void ExpectText(bool isExpected) { }

    /// <summary>Hands over what the player did since the last call, a wish to close the window included.</summary>
    void ReadInput(InputState input);

    /// <summary>Shows a new picture.</summary>
    void Show(PictureMaker pictures);

    /// <summary>Rests until the next frame is due.</summary>
    void WaitForNextFrame(double seconds);
}
