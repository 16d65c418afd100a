/*
 * Carries the status a handler reports, as a value compared by content.
 */
namespace Zerin.DevicePermission;

public readonly record struct DevicePermissionData(Status Status);
