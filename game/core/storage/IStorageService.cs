namespace Zerin.StorageServices.V1.Interfaces;

/// <summary>How much room there is on the disk, in whole megabytes; -1 when it can't be told.</summary>
public interface IStorageService
{
    int CheckAvailableSpace();

    int CheckTotalSpace();

    int CheckBusySpace();
}
