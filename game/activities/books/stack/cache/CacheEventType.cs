namespace Zerin.CacheServices.V1.Events;

public enum CacheEventType
{
    WriteToDisk = 0,
    WriteToDiskFailure = 1,
    ReadFromDisk = 2,
    ReadFromDiskFailure = 3,
}
