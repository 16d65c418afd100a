using System.Numerics;

namespace Zerin.Engine;

/// <summary>Saves pictures of the running game.</summary>
public static class Snapshot
{
    private const int StillSteps = 30;
    private const double LongestSeconds = 6;

    /// <summary>The whole screen after this frame, as a sprite with its pivot in the lower left corner.</summary>
    public static async Task<Sprite> CaptureFrame()
    {
        await Loop.EndOfFrame();
        var picture = Take();
        return Sprite.Create(picture, pivot: Vector2.Zero, pixelsPerUnit: 100 * picture.Height / Screen.Height);
    }

    /// <summary>What is on the screen now. It is the caller's to dispose.</summary>
    public static Texture Take() => Game.Current.Pictures.TakePicture();

    /// <summary>What is on the screen now, out of focus, to lie behind a popup. It is the caller's to dispose.</summary>
    /// <param name="blur">In pixels of the virtual screen.</param>
    public static Texture TakeBlurred(float blur)
    {
        using var picture = Take();
        return picture.Blurred(blur * picture.Height / Screen.Height);
    }

    /// <summary>Waits until everything is loaded and has come to rest, or long enough, and saves the screen as PNG.</summary>
    public static async Task SaveWhenSettled(string file, CancellationToken ct)
    {
        var (version, since, end) = (-1L, Time.StepCount, Time.Now + LongestSeconds);
        await Loop.Until(
            () =>
            {
                if (version != Picture.Version || Game.Current.Single<Background>().RunningCount > 0 || Http.RunningCount > 0)
                {
                    (version, since) = (Picture.Version, Time.StepCount);
                }

                return Time.StepCount - since >= StillSteps || Time.Now >= end;
            },
            ct);
        using var picture = Take();
        await File.WriteAllBytesAsync(file, picture.EncodePng(), ct);
    }
}
