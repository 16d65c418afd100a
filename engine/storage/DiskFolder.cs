using System.Text;

namespace Zerin.Engine;

/// <summary>A folder on disk. It is made when the first file is written.</summary>
public sealed class DiskFolder(string path) : Folder
{
    private const UnixFileMode OwnerOnly = UnixFileMode.UserRead | UnixFileMode.UserWrite;

    private readonly string _path = System.IO.Path.GetFullPath(path);

    public override string Path => _path;

    /// <summary>
    /// Shuts out other users of this computer, and waits until the disk has a written file, so that it also survives a
    /// power cut.
    /// </summary>
    public bool KeepsPlayerData { get; init; }

    public override bool Exists(string name) => File.Exists(Find(name));

    public override byte[]? Read(string name)
    {
        var file = Find(name);
        try
        {
            return File.ReadAllBytes(file);
        }
        catch (Exception e) when (e is FileNotFoundException or DirectoryNotFoundException)
        {
            return null;
        }
    }

    public override void Write(string name, ReadOnlySpan<byte> bytes) => Replace(name, bytes, null);

    public override void WriteForOwner(string name, ReadOnlySpan<byte> bytes) => Replace(name, bytes, OwnerOnly);

    public override void AppendText(string name, string text) =>
        File.AppendAllText(FindForWriting(name), text, new UTF8Encoding(encoderShouldEmitUTF8Identifier: false));

    public override void Move(string from, string to)
    {
        if (Exists(from))
        {
            File.Move(Find(from), FindForWriting(to), overwrite: true);
        }
    }

    public override void Delete(string name)
    {
        if (Exists(name))
        {
            File.Delete(Find(name));
        }
    }

    public override IReadOnlyList<string> List(string below = "")
    {
        var folder = Find(below);
        return Directory.Exists(folder)
            ? Directory.EnumerateFiles(folder, "*", SearchOption.AllDirectories)
                .Select(file => System.IO.Path.GetRelativePath(_path, file).Replace('\\', '/'))
                .Order(StringComparer.Ordinal).ToArray()
            : [];
    }

    private void Replace(string name, ReadOnlySpan<byte> bytes, UnixFileMode? mode)
    {
        var file = FindForWriting(name);
        var unfinished = $"{file}.{Guid.NewGuid():N}.new";
        var options = new FileStreamOptions { Mode = FileMode.CreateNew, Access = FileAccess.Write };
        if (mode is not null && !System.OperatingSystem.IsWindows())
        {
            options.UnixCreateMode = mode;
        }

        try
        {
            using (var stream = new FileStream(unfinished, options))
            {
                stream.Write(bytes);
                stream.Flush(KeepsPlayerData);
            }

            File.Move(unfinished, file, overwrite: true);
            if (KeepsPlayerData)
            {
                // The disk has the bytes, but not yet the name under which they are looked for.
                using var named = File.OpenHandle(file, FileMode.Open, FileAccess.Write);
                RandomAccess.FlushToDisk(named);
            }
        }
        finally
        {
            File.Delete(unfinished);
        }
    }

    private string Find(string name) => System.IO.Path.Combine(_path, Inside(name));

    private string FindForWriting(string name)
    {
        var file = Find(name);
        var folder = System.IO.Path.GetDirectoryName(file)!; // A file always lies in one.
        if (KeepsPlayerData && !System.OperatingSystem.IsWindows())
        {
            Directory.CreateDirectory(folder, OwnerOnly | UnixFileMode.UserExecute);
        }
        else
        {
            Directory.CreateDirectory(folder);
        }

        return file;
    }
}
