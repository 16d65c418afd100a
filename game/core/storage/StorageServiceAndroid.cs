using App.Core.Storage;

namespace Zerin.StorageServices.V1.Core;

public class StorageServiceAndroid : DriveSpace
{
    /// <summary>Asks about the card instead of the memory that is built in.</summary>
    public bool IsExternalStorage { get; set; } = true;

    protected override string DriveName => IsExternalStorage ? "/storage/emulated/0" : "/data";
}
