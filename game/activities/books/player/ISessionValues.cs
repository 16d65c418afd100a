namespace Zerin.BookPlayer.V3.Interfaces;

/// <summary>How far somebody has read, and in which way.</summary>
public interface ISessionValues
{
    string? PlayerMode { get; set; }

    double CurrentTime { get; set; }
}
