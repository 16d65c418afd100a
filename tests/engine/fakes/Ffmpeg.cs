using System.Diagnostics;

namespace Zerin.Engine.Tests;

/// <summary>Makes small sounds and videos to test with.</summary>
internal static class Ffmpeg
{
    /// <summary>Writes a file into the folder of temporary files and gives its path.</summary>
    public static string Make(string ending, string arguments)
    {
        var path = Path.Combine(Path.GetTempPath(), $"{Guid.NewGuid():N}{ending}");
        using var program = Process.Start(new ProcessStartInfo("ffmpeg", $"-v error -nostdin {arguments} {path}"))!;
        program.WaitForExit();
        Assert.Equal(0, program.ExitCode);
        return path;
    }
}
