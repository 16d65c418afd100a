/*
 * Runs NodePackages.Prepare against a shell script that plays npm, in a temporary folder that also
 * holds package.json and node_modules. The test puts that folder at the front of PATH, calls
 * Prepare with changing lists and counts how often it reports a fetch. PATH belongs to the whole
 * process, so Dispose puts it back before it removes the folder.
 */
using ContentPack.Building;

namespace ContentPack.Tests;

public sealed class NodePackagesTests : IDisposable
{
    // Like an old one, which leaves no list of what it has installed. What is there, it takes for whole.
    private const string Npm = """
        #!/bin/sh
        ! grep -q locked package.json || { printf 'npm error code EACCES\nnpm error syscall mkdir\nnpm error path /home/anna/.npm\nnpm error errno EACCES\n' >&2; exit 1; }
        [ ! -e node_modules ] || exit
        mkdir -p node_modules/@fontsource
        echo whole >node_modules/@fontsource/a-700-normal.woff
        """;

    private readonly DirectoryInfo _folder = Directory.CreateTempSubdirectory("packages");
    private readonly string? _path = Environment.GetEnvironmentVariable("PATH");

    public void Dispose()
    {
        Environment.SetEnvironmentVariable("PATH", _path);
        _folder.Delete(recursive: true);
    }

    [Fact]
    public void Packages_are_fetched_once_for_each_list_by_any_npm_and_whole_or_a_sentence_says_why_not()
    {
        // The file is there but empty, and the script leaves an existing node_modules as it is. It
        // writes "whole" only once that folder is out of the way.
        var letters = Path.Combine(_folder.CreateSubdirectory("node_modules/@fontsource").FullName, "a-700-normal.woff");
        File.WriteAllText(letters, ""); // Somebody has switched off the computer.
        var npm = Path.Combine(_folder.FullName, "npm");
        File.WriteAllText(npm, Npm);
        if (!OperatingSystem.IsWindows())
        {
            File.SetUnixFileMode(npm, UnixFileMode.UserRead | UnixFileMode.UserExecute);
        }

        Environment.SetEnvironmentVariable("PATH", $"{_folder.FullName}:{_path}");

        // A second "{}" fetches nothing, while "{ }" fetches again although it is the same JSON.
        Assert.Equal([1, 0, 1], new[] { "{}", "{}", "{ }" }.Select(Prepare));
        Assert.Equal("whole\n", File.ReadAllText(letters));
        Assert.StartsWith("/home/anna/.npm can't be written to, so", Assert.Throws<NotReadyException>(() => Prepare("locked")).Message, StringComparison.Ordinal);
    }

    private int Prepare(string list)
    {
        var fetched = 0;
        File.WriteAllText(Path.Combine(_folder.FullName, "package.json"), list);
        new NodePackages(_folder.FullName).Prepare(_ => fetched++);
        return fetched;
    }
}
