/*
 * Measures the volume at "/" with the calculation in DriveSpace.
 */
using App.Core.Storage;

namespace Zerin.StorageServices.V1.Core;

public class StorageServiceMacOs : DriveSpace
{
    protected override string DriveName => "/";
}
