using R3;

namespace App.Utilities;

public interface IDeviceUtitlies
{
    /// <summary>Answers once, also to those who ask late, and completes.</summary>
    Observable<bool> HasMicrophonePermission();
}
