using System.Collections.Concurrent;
using System.Text.RegularExpressions;
using ContentPack.Recorder.Hearing;
using ContentPack.Recorder.Sound;
using ContentPack.Recorder.Voice;
using ContentPack.Speech;
using Zerin.Engine;

namespace ContentPack.Recorder;

/// <summary>The recordings of the game, kept in step with what is said in it.</summary>
internal sealed partial class Archive(Sources sources)
{
    /// <summary>Of a sung line. What follows is played.</summary>
    private const double LastWordSeconds = 1.5;

    private static readonly ParallelOptions Workers = new() { MaxDegreeOfParallelism = Math.Max(1, Environment.ProcessorCount / 2) };

    /// <summary>Of new files, until they are written.</summary>
    private readonly ConcurrentDictionary<string, string> _names = [];

    /// <summary>Speaks what is new, and what was spoken in an older way. It can be stopped at any time, and goes on from there.</summary>
    public int Update()
    {
        var lines = ReadLines();
        foreach (var (line, file) in sources.Recordings.All.Where(recording => !lines.Contains(recording.Key)))
        {
            File.Delete(file);
            Console.WriteLine($"deleted   {line.Speaker}: {line.Text}");
        }

        // Short ones first: words are heard most often.
        var open = lines.Where(line => sources.Recordings.Find(line.Speaker, line.Text) is not { } file || EditionOf(file) != SoundFile.Edition)
            .OrderBy(static line => line.Text.StartsWith('/')).ThenBy(static line => line.Text.Contains(' ')).ThenBy(static line => line.Text.Length).ToArray();
        return Record(open.Select(line => (line, sources.Recordings.Find(line.Speaker, line.Text))));
    }

    /// <summary>The sound of a letter stays as it is where no better one is found, unless all that its speaker says is spoken anew.</summary>
    /// <param name="wanted">Texts, or "quizmaster:" for all that he says.</param>
    public int RecordAgain(HashSet<string> wanted)
    {
        var recordings = sources.Recordings.All.Where(recording => wanted.Contains(recording.Key.Text) || IsSpokenAnew(recording.Key));
        return Record(recordings.Select(static recording => (recording.Key, (string?)recording.Value)), mayStay: line => !IsSpokenAnew(line));

        bool IsSpokenAnew((string Speaker, string Text) line) => wanted.Contains($"{line.Speaker}:");
    }

    /// <summary>Listens to all recordings. What is wrong with one stands behind its name.</summary>
    public int Check()
    {
        using var model = new VoiceModel(sources);
        using var listener = NewListener();
        var (examiner, pronunciation) = (new Examiner(listener), NewPronunciation());
        var check = new RecordingCheck(examiner, pronunciation, new LetterSounds(sources), new LetterJudge(examiner, new SteadySounds(model)));
        var unclear = sources.Recordings.All.AsParallel().WithDegreeOfParallelism(Workers.MaxDegreeOfParallelism).SelectMany(recording =>
            check.FindFaults(recording.Key.Text, recording.Value).Select(fault => $"{recording.Key.Speaker}: \"{recording.Key.Text}\" {fault}"));
        var faults = FindFastSpeakers(pronunciation).Concat(unclear).Order(StringComparer.Ordinal).ToArray();
        Console.WriteLine(string.Join('\n', (string[])[.. faults, $"{sources.Recordings.All.Count()} recordings, {faults.Length} faults"]));
        return faults.Length == 0 ? 0 : 1;
    }

    /// <summary>Tells the pace of everybody, and who is too fast.</summary>
    private List<string> FindFastSpeakers(Pronunciation pronunciation)
    {
        var fast = new List<string>();
        var lines = sources.Recordings.All.Where(static recording => !recording.Key.Text.StartsWith('/'));
        foreach (var speaker in lines.GroupBy(static recording => recording.Key.Speaker))
        {
            var pace = new Pace();
            foreach (var ((_, text), file) in speaker)
            {
                double[] moments = [.. SpokenWord.ReadAll(File.ReadAllBytes(file)).Select(static word => (double)word.Second)];
                pace.Add([.. SpokenWord.WordsOf(text)], pronunciation.Read(text), moments);
            }

            Console.WriteLine($"{speaker.Key} says {pace.SyllablesASecond:0.0} syllables a second");
            var most = Pace.FastestOf(speaker.Key);
            if (pace.SyllablesASecond > most)
            {
                fast.Add($"{speaker.Key} speaks too fast: {pace.SyllablesASecond:0.0} syllables a second, and {most} are the most. cast.json tells the speed");
            }
        }

        return fast;
    }

    /// <summary>For songs: they carry their lines and the second of each word. What is heard behind the voices would disturb.</summary>
    public int Listen(IEnumerable<string> files)
    {
        using var listener = NewListener();
        var (examiner, pronunciation) = (new Examiner(listener), NewPronunciation());
        foreach (var file in files)
        {
            var bytes = File.ReadAllBytes(file);
            var (samples, words, next) = (SoundFile.Read(file), SpokenWord.ReadAll(bytes), 0);
            Console.WriteLine(Path.GetFileName(file));
            foreach (var line in SpokenWord.ReadRemark(bytes, "title")!.Split(" / ")) // Without one there are no words either.
            {
                var own = words.Skip(next).Take(SpokenWord.WordsOf(line).Count()).Select(static word => (double)word.Second).ToArray();
                next += own.Length;
                var end = Math.Min(next < words.Count ? words[next].Second : double.PositiveInfinity, own[^1] + LastWordSeconds);
                var (from, to) = ((int)(own[0] * SoundFile.Rate), Math.Min(samples.Length, (int)(end * SoundFile.Rate)));
                var heard = examiner.Examine(line, pronunciation.Read(line), samples.AsSpan(from..to), [.. own.Select(second => second - own[0])]);
                var worst = heard.Select(static word => word.Mark).DefaultIfEmpty(0).Min();
                var unclear = heard.Where(static word => word.Mark < Examiner.Clear).Select(static word => word.Word);
                Console.WriteLine($"  {worst,5:0.0}  {line}   {string.Join(' ', unclear)}");
            }
        }

        return 0;
    }

    [GeneratedRegex("[^a-z0-9]+")]
    private static partial Regex NoLetters();

    /// <param name="mayStay">Whether a recording may stay that is as good as the new one.</param>
    private int Record(IEnumerable<((string Speaker, string Text) Line, string? File)> lines, Predicate<(string Speaker, string Text)>? mayStay = null)
    {
        var open = lines.ToArray();
        if (open.Length == 0)
        {
            Console.WriteLine("All lines are recorded.");
            return 0;
        }

        using var model = new VoiceModel(sources);
        using var listener = NewListener();
        var studio = new Studio(model, NewPronunciation(), new Examiner(listener), new LetterSounds(sources), new SteadySounds(model));
        Parallel.ForEach(Partitioner.Create(open, EnumerablePartitionerOptions.NoBuffering), Workers, recording =>
        {
            var (line, file) = recording;
            var take = studio.Record(line.Speaker, line.Text);
            if (file is not null && mayStay?.Invoke(line) == true && studio.IsAsGood(line.Text, SoundFile.Read(file), take))
            {
                Console.WriteLine($"kept      {line.Speaker}: {line.Text}   (no better one was found)");
                return;
            }

            SoundFile.Write(file ?? NewFileFor(line), take.Samples, Mastering.LufsOf(line.Text), line.Text, take.Moments);
            Console.WriteLine($"recorded  {line.Speaker}: {line.Text}{(take.IsClear ? "" : "   (not clear)")}");
        });
        return 0;
    }

    private static string? EditionOf(string file) => SpokenWord.ReadRemark(File.ReadAllBytes(file), "edition");

    private HashSet<(string Speaker, string Text)> ReadLines()
    {
        sources.Packages.Prepare(Console.Error.WriteLine);
        var course = Lessons.Course.Read(sources);
        Pack.From(course);
        return [.. course.Speech.Asked];
    }

    private Listener NewListener() => new(Path.Combine(sources.Folder, "..", "server", "hearing"));

    private Pronunciation NewPronunciation() => new(new Vocabulary(sources));

    /// <summary>A name that tells what is said. Two lines may differ only in a comma.</summary>
    private string NewFileFor((string Speaker, string Text) line)
    {
        var folder = Directory.CreateDirectory(sources.PathOf($"voices/{line.Speaker}")).FullName;
        var name = NoLetters().Replace(line.Text.ToLowerInvariant().Replace("'", "", StringComparison.Ordinal), "-").Trim('-');
        name = name[..Math.Min(60, name.Length)].Trim('-');
        var file = Path.Combine(folder, $"{name}.ogg");
        for (var number = 2; !_names.TryAdd(file, line.Text) || File.Exists(file); number++)
        {
            file = Path.Combine(folder, $"{name}-{number}.ogg");
        }

        return file;
    }
}
