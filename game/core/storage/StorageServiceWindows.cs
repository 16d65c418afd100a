/*
 * Measures C: until SetDrive has accepted another drive.
 */
using App.Core.Storage;

namespace Zerin.StorageServices.V1.Core;

public class StorageServiceWindows : DriveSpace
{
    private const string DefaultDrive = "C:/";

    private string _drive = "";

    protected override string DriveName => _drive.Length == 0 ? DefaultDrive : _drive;

    public IReadOnlyList<string> GetDriveNames() => Environment.GetLogicalDrives();

    /// <summary>A drive that this computer doesn't have changes nothing.</summary>
    public void SetDrive(string drive)
    {
        // The text must equal a listed name exactly: "D:\" can match, but "D:/" or "d:\" doesn't.
        if (GetDriveNames().Contains(drive))
        {
            _drive = drive;
        }
    }
}
