namespace Kivo.Server.Store;

/// <summary>
/// A file that only takes up room. On a full disk it can't be made, so the parents hear of it before a child plays; and when
/// the disk fills up during a game, it gives its room to what the child has won.
/// </summary>
internal sealed class Reserve(string folder)
{
    private const int Bytes = 4 * 1024 * 1024;

    private readonly string _file = Path.Combine(folder, "room-for-saving");

    public void Fill()
    {
        if (File.Exists(_file) && new FileInfo(_file).Length >= Bytes)
        {
            return;
        }

        try
        {
            // Some disks keep no room for a file that is empty inside.
            using var file = File.Create(_file, bufferSize: 0);
            var noise = new byte[Bytes / 64];
            while (file.Length < Bytes)
            {
                Random.Shared.NextBytes(noise);
                file.Write(noise);
            }
        }
        catch (Exception e) when (e is IOException or ArgumentOutOfRangeException)
        {
            Release();
            throw new IOException("The disk has no room left.", e);
        }
    }

    /// <summary>False when there was nothing left to give.</summary>
    public bool Release()
    {
        try
        {
            var hadRoom = File.Exists(_file);
            File.Delete(_file);
            return hadRoom;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            return false;
        }
    }
}
