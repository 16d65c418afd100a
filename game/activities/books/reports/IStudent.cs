/*
 * Shows one student read-only; each text may be null, the id can't.
 */
namespace Zerin.BookPlayer.V3.Payloads;

public interface IStudent
{
    int UserId { get; }
    string? First { get; }
    string? Last { get; }
    string? Email { get; }
    string? ReadingLevel { get; }
}
