/*
 * Makes a student's values settable, where the interface only reads them; texts start as null.
 */
namespace Zerin.BookPlayer.V3.Payloads;

public class Student : IStudent
{
    public int UserId { get; set; }
    public string? First { get; set; }
    public string? Last { get; set; }
    public string? Email { get; set; }
    public string? ReadingLevel { get; set; }
}
