namespace ContentPack.Recorder.Voice;

/// <summary>A text as the voice reads it: a sign for each sound, and where in them each word begins.</summary>
internal sealed record SoundedText(string Sounds, IReadOnlyList<int> Words);
