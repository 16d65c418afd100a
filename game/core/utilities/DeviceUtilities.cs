/*
 * Tells whether the screen is large and whether a microphone is there. The size is worked out at
 * once; the microphones are listed one frame later, and the answer reaches subscribers through a
 * subject.
 */
using R3;
using Zerin.Engine;

namespace App.Utilities;

/// <summary>Answers about the device that the game runs on.</summary>
public class DeviceUtilities : IDeviceUtitlies
{
    private const float ShortestLengthThreshold = 3.2f;

    /// <summary>
    /// Pixels divided by dots per inch give inches: 1080 by 1920 at 320 dpi is 3.375 on the shorter
    /// side, hence large.
    /// </summary>
    public static bool IsLargeDevice() => IsLargeDevice(Screen.Width, Screen.Height, Screen.Dpi);

    /// <summary>Whether the shorter side is longer than 3.2 inches.</summary>
    public static bool IsLargeDevice(float width, float height, float dpi) =>
        MathF.Min(width, height) / dpi > ShortestLengthThreshold;

    public Observable<bool> HasMicrophonePermission()
    {
        // Replays its one value, so whoever subscribes after the answer has come still gets it.
        var answer = new ReplaySubject<bool>(1);
        Loop.Forget(Answer(answer));
        return answer;
    }

    private static async Task Answer(ReplaySubject<bool> answer)
    {
        await Loop.NextFrame();
        answer.OnNext(HasMicrophone());
        answer.OnCompleted();
    }

    private static bool HasMicrophone()
    {
        try
        {
            return Microphone.Devices.Count > 0;
        }
        catch (Exception e) when (e is not OperationCanceledException)
        {
            Log.Exception(e, "The microphones could not be listed; the game does without.");
            // A failed listing counts as no microphone, so subscribers still get an answer.
            return false;
        }
    }
}
