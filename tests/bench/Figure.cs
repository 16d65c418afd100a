using System.Globalization;

namespace Zerin.Engine.Bench;

/// <summary>A line of the table: what was measured, and what it should stay below.</summary>
internal static class Figure
{
    public static void Print(string what, double measured, string unit, double most) => Console.WriteLine(string.Create(
        CultureInfo.InvariantCulture, $"{what,-46} {measured,7:0.##} {unit,-2}  at most {most:0.##}{(measured > most ? "  <-- too much" : "")}"));
}
