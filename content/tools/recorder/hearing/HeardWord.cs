namespace ContentPack.Recorder.Hearing;

/// <summary>How well a word can be heard: 0 is as well as can be, below -3 it is hardly there.</summary>
internal sealed record HeardWord(string Word, double Mark);
