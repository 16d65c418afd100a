/*
 * Turns the byte counts of DriveInfo into whole megabytes for the drive that a subclass names,
 * asking anew on each call.
 */
using Zerin.StorageServices.V1.Interfaces;

namespace App.Core.Storage;

/// <summary>What the system says about one drive.</summary>
public abstract class DriveSpace : IStorageService
{
    protected const int MegaByte = 1048576;

    protected abstract string DriveName { get; }

    public virtual int CheckAvailableSpace() => Ask(static drive => drive.AvailableFreeSpace);

    public virtual int CheckTotalSpace() => Ask(static drive => drive.TotalSize);

    /// <summary>
    /// Subtracts all free space, not only what this user may fill, so available and busy may add up
    /// to less than the total.
    /// </summary>
    public virtual int CheckBusySpace() => Ask(static drive => drive.TotalSize - drive.TotalFreeSpace);

    private int Ask(Func<DriveInfo, long> bytes)
    {
        try
        {
            // Rounds down, so 1572864 bytes give 1; the cap keeps the cast from overflowing.
            return (int)Math.Min(bytes(new DriveInfo(DriveName)) / MegaByte, int.MaxValue);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or ArgumentException)
        {
            return -1;
        }
    }
}
