namespace ContentPack.Recorder.Voice;

/// <summary>The model says a line a little differently each time when these change.</summary>
/// <param name="SilentFrames">
/// Before the line. After a long silence the model begins with a groan, after a short one it swallows the first sound.
/// </param>
/// <param name="Longer">In the manner of a text that has so many sounds more: calmer.</param>
internal sealed record Attempt(int SilentFrames = 18, int Longer = 0);
