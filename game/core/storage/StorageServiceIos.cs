/*
 * Answers -1 throughout, which callers have to treat as unknown and not as a size.
 */
using Zerin.StorageServices.V1.Interfaces;

namespace Zerin.StorageServices.V1.Core;

/// <summary>The system doesn't tell.</summary>
public class StorageServiceIos : IStorageService
{
    public virtual int CheckAvailableSpace() => -1;

    public virtual int CheckTotalSpace() => -1;

    public virtual int CheckBusySpace() => -1;
}
