using System.ComponentModel;
using ContentPack;
using ContentPack.Building;
using ContentPack.Recorder;

// record-voices: records what is new, deletes what nobody says any more. See content/README.md.
try
{
    var archive = new Archive(Sources.Find());
    return args switch
    {
        [] => archive.Update(),
        ["--again", _, ..] => archive.RecordAgain(args.Skip(1).ToHashSet()),
        ["--check"] => archive.Check(),
        ["--listen", _, ..] => archive.Listen(args.Skip(1)),
        _ => Explain(),
    };
}
catch (Exception e) when (((e as AggregateException)?.InnerException ?? e) is SourceException or Win32Exception) // Or there is no ffmpeg.
{
    Console.Error.WriteLine((e.InnerException ?? e).Message);
    return 1;
}

static int Explain()
{
    Console.Error.WriteLine("""
        record-voices                     records what is new, and deletes what nobody says any more
        record-voices --again "TEXT" ...  records these lines once more
        record-voices --again NAME: ...   records all lines of somebody once more
        record-voices --check             listens to all recordings: loudness, silence, and each word
        record-voices --listen FILE ...   tells which words of other recordings can't be understood, such as a song's voices
        """);
    return 2;
}
