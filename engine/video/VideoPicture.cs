namespace Zerin.Engine;

/// <summary>One unpacked picture of a video. Used again and again.</summary>
internal sealed class VideoPicture(int byteCount)
{
    public byte[] Pixels { get; } = new byte[byteCount];

    /// <summary>Its place in the video.</summary>
    public double Seconds { get; set; }
}
