using System.Diagnostics;

namespace Kivo.Server.Tests;

/// <summary>A disk of its own, which can really be full, and whose power can go.</summary>
internal sealed class SmallDisk : IDisposable
{
    private readonly string _image;

    private SmallDisk(string folder, string image) => (Folder, _image) = (folder, image);

    public string Folder { get; }

    private string Filler => Path.Combine(Folder, "films of the holidays");

    /// <summary>In memory.</summary>
    public static SmallDisk Mount(string folder, int megabytes) => Make(folder, $"mount -t tmpfs -o size={megabytes}m tmpfs \"$0\"");

    /// <summary>As computers have it: what a program has written gets there seconds later, unless it waits for it.</summary>
    public static SmallDisk Format(string folder, int megabytes) =>
        Make(folder, $"truncate -s {megabytes}M \"$1\" && mkfs.ext4 -q \"$1\" && mount -o loop \"$1\" \"$0\"");

    /// <summary>To the last byte.</summary>
    public void Fill()
    {
        using var filler = new FileStream(Filler, FileMode.Append, FileAccess.Write, FileShare.None, bufferSize: 0);
        for (var size = 65536; size > 0;)
        {
            try
            {
                filler.Write(new byte[size]);
            }
            catch (IOException)
            {
                size /= 2;
            }
        }
    }

    public void MakeRoom() => File.Delete(Filler);

    /// <summary>What would be left if the power went in this moment.</summary>
    public SmallDisk AfterPowerCut()
    {
        var folder = $"{Folder} after the power cut";
        File.Copy(_image, ImageOf(folder));
        return Make(folder, "mount -o loop \"$1\" \"$0\"");
    }

    public void Dispose() => Run("umount -l \"$0\"", Folder);

    private static SmallDisk Make(string folder, string command)
    {
        Directory.CreateDirectory(folder);
        var disk = new SmallDisk(folder, ImageOf(folder));
        Assert.SkipUnless(OperatingSystem.IsLinux() && Run(command, folder, disk._image), "Only root can make a small disk.");
        return disk;
    }

    private static string ImageOf(string folder) => $"{folder}.image";

    private static bool Run(string command, string folder, string image = "")
    {
        using var process = Process.Start("sh", ["-c", command, folder, image]);
        process.WaitForExit();
        return process.ExitCode == 0;
    }
}
