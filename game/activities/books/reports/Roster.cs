/*
 * Makes the students settable, which the interface only reads; null until set.
 */
namespace Zerin.BookPlayer.V3.Payloads;

public class Roster : IRoster
{
    public Dictionary<string, IStudent>? Students { get; set; }
}
