using System.Globalization;
using Google.Protobuf;
using Kivo.Hearing;

namespace Kivo.Server.Tests;

public sealed class HearingTests
{
    private static readonly string Folder = Path.Combine(AppContext.BaseDirectory, "hearing");
    private static readonly string[][] Cases = [.. File.ReadLines(Path.Combine(Folder, "cases.tsv")).Skip(1).Select(static line => line.Split('\t'))];

    [Fact]
    public void Each_recording_is_judged_as_the_model_was_measured()
    {
        Assert.True(Cases.Length > 100);
        foreach (var cells in Cases)
        {
            var (file, word) = (cells[0], cells[1]);
            var verdict = WordHearing.Usual.Judge(Read(file), [word]);
            Assert.Equal($"{file} {word}: {cells[3]}", $"{file} {word}: {verdict?.Grade.ToString().ToLowerInvariant()}");
            Assert.Equal(double.Parse(cells[4], CultureInfo.InvariantCulture), verdict!.Mark, 0.02);
        }
    }

    [Fact]
    public void Hat_hat_is_as_right_as_hat_and_a_wrong_word_is_refused_as_before()
    {
        var judged = Cases.Select(static cells => (IsSaid: cells[2] != "other", IsTaken: WordHearing.Usual.Judge([.. Read(cells[0]), .. new float[2000], .. Read(cells[0])], [cells[1]])!.Grade != Grade.Other)).ToArray();
        Assert.InRange(judged.Count(static word => word is { IsSaid: true, IsTaken: true }), 82, 90); // Said once, 86 are.
        Assert.InRange(judged.Count(static word => word is { IsSaid: false, IsTaken: false }), 68, 80); // 75.
    }

    [Theory]
    [InlineData("its_a_frog", Grade.Right, "frog")]
    [InlineData("its_a_frog", Grade.Other, "sun", "it's a sun")]
    [InlineData("im_fine", Grade.Right, "happy", "I'm happy", "fine")]
    [InlineData("a_big_fish", Grade.Right, "fish")]
    [InlineData("thats_a_cow", Grade.Right, "cow")]
    [InlineData("thats_a_cow", Grade.Other, "dog")]
    [InlineData("thats_a_cow", Grade.Right, "cow", "1")]
    [InlineData("its_a_big_dog", Grade.Right, "dog")]
    [InlineData("its_a_big_dog", Grade.Other, "fish")]
    public void A_sentence_is_as_right_as_the_word_that_matters(string said, Grade grade, params string[] answers) =>
        Assert.Equal(grade, WordHearing.Usual.Judge(Read($"flite_{said}.wav"), answers)!.Grade);

    /// <summary>It corrects itself, or somebody beside it says something, too.</summary>
    [Fact]
    public void A_right_word_before_or_after_a_pause_is_right_whatever_else_was_said()
    {
        float[] pause = new float[6000], other = Read("digit_seven_jackson.wav");
        var words = Cases.Where(static cells => cells is [_, not "seven", "right", "right", ..]).Select(static cells => (Voice: Read(cells[0]), Word: cells[1])).ToArray();
        Assert.InRange(words.Count(word => IsTaken([.. other, .. pause, .. word.Voice], word.Word)), words.Length * 3 / 4, words.Length);
        Assert.InRange(words.Count(word => IsTaken([.. word.Voice, .. pause, .. other], word.Word)), words.Length * 3 / 4, words.Length);
        Assert.InRange(words.Count(word => IsTaken([.. other, .. pause, .. other], word.Word)), 0, words.Length / 20);
        Assert.InRange(words.Count(word => WordHearing.Usual.Judge([.. other, .. pause, .. word.Voice], [word.Word])!.Grade == Grade.Right), words.Length * 4 / 5, words.Length); // And not "Almost!"

        static bool IsTaken(float[] said, string word) => WordHearing.Usual.Judge(said, [word])!.Grade != Grade.Other;
    }

    [Fact]
    public void A_right_word_is_right_and_a_wrong_one_refused_also_beside_the_telly()
    {
        float[] talk = [.. Read("flite_its_a_frog.wav"), .. Read("flite_a_big_fish.wav"), .. Read("flite_its_a_big_dog.wav"), .. Read("flite_thats_a_cow.wav")];
        var words = Cases.Where(static cells => cells is [_, _, "right", "right", ..] or [_, _, "other", "other", ..])
            .Select(cells => (Expected: cells[2], Judged: WordHearing.Usual.Judge(BesideTelly(Read(cells[0])), [cells[1]])!.Grade.ToString().ToLowerInvariant())).ToLookup(static word => word.Expected, static word => word.Judged);
        Assert.InRange(words["right"].Count(static judged => judged == "right"), 50, 57); // 27 where the telly is taken for the child.
        Assert.InRange(words["other"].Count(static judged => judged == "other"), 65, 75);

        // 15 dB softer, before the word, meanwhile and after it.
        float[] BesideTelly(float[] word)
        {
            var softer = word.Max() / talk.Max() / 6;
            return [.. talk.Select((sample, i) => (softer * sample) + word.ElementAtOrDefault(i - SoundModel.Rate))];
        }
    }

    [Theory]
    [InlineData("laugh_0")]
    [InlineData("laugh_1")]
    public void Who_laughs_has_said_no_word(string laugh)
    {
        var words = Cases.Select(static cells => cells[1]).Distinct().Take(40).ToArray();
        Assert.InRange(words.Count(word => WordHearing.Usual.Judge(Read($"{laugh}.wav"), [word])!.Grade == Grade.Right), 0, words.Length / 3); // Most, where nobody compares.
    }

    /// <summary>One of them always resembles what was said.</summary>
    [Fact]
    public void Among_many_answers_a_word_has_to_be_clear()
    {
        var answers = File.ReadLines(Path.Combine(WordHearing.UsualFolder, "words.tsv")).Skip(1).Select(static line => line.Split('\t')[0]).Where(static (_, i) => i % 5 == 0).ToArray();
        var said = Cases.Where(static cells => cells is [_, _, "right", "right", ..]).Select(static cells => (Voice: Read(cells[0]), Word: cells[1])).ToArray();
        Assert.InRange(said.Count(word => IsRight(word.Voice, [.. answers, word.Word])), said.Length * 5 / 6, said.Length);
        Assert.InRange(said.Count(word => IsRight(word.Voice, answers.Except([word.Word]))), 0, said.Length / 4);

        static bool IsRight(float[] voice, IEnumerable<string> answers) => WordHearing.Usual.Judge(voice, answers)!.Grade == Grade.Right;
    }

    /// <summary>"Who lives in the castle?" Many may, but most children say who is on the picture. The first answer names it.</summary>
    [Theory]
    [InlineData("child_lion_020300012", Grade.Right, "lion")]
    [InlineData("child_lion_020300012", Grade.Right, "a lion", "lion")]
    [InlineData("child_lion_020300012", Grade.Right, "I want to be a lion", "lion")]
    [InlineData("child_grandma_014040152", Grade.Right, "grandma")]
    [InlineData("made_giraffe_bm_lewis", Grade.Right, "giraffe")]
    [InlineData("adult_house_096330020", Grade.Nearly, "bus")]
    [InlineData("child_foot_000920122", Grade.Nearly, "flute")]
    [InlineData("child_water_050720076", Grade.Nearly, "letter")]
    public void Among_many_answers_what_the_picture_shows_may_be_less_clear_but_is_no_other_word(string said, Grade grade, params string[] answers)
    {
        var others = File.ReadLines(Path.Combine(WordHearing.UsualFolder, "words.tsv")).Skip(1).Select(static line => line.Split('\t')[0]).Where(static (_, i) => i % 5 == 1);
        Assert.Equal(grade, WordHearing.Usual.Judge(Read($"{said}.wav"), [.. answers, .. others])!.Grade);
    }

    /// <summary>"Be" sounds like a bee, and a long sentence nearly fits with any animal in it.</summary>
    [Theory]
    [InlineData("penguin", Grade.Right)]
    [InlineData("cheese", Grade.Nearly)]
    public void Who_wants_to_be_no_animal_is_none(string said, Grade grade)
    {
        var others = File.ReadLines(Path.Combine(WordHearing.UsualFolder, "words.tsv")).Skip(1).Select(static line => line.Split('\t')[0]).Where(static (word, i) => i % 5 == 0 && word != "cheese");
        Assert.Equal(grade, WordHearing.Usual.Judge(Read($"flite_i_want_to_be_a_{said}.wav"), ["penguin", "I want to be a penguin", "bee", .. others])!.Grade);
    }

    [Fact]
    public void Of_hundreds_of_right_answers_the_one_that_was_said_is_found()
    {
        var words = File.ReadLines(Path.Combine(WordHearing.UsualFolder, "words.tsv")).Skip(1).Select(static line => line.Split('\t')[0]).ToArray();
        Assert.Equal((Grade.Right, "one"), WordHearing.Usual.Judge(Read("digit_one_jackson.wav"), words) is { } verdict ? (verdict.Grade, verdict.Answer) : default);
    }

    [Fact]
    public async Task A_child_says_a_word_into_the_game()
    {
        await using var family = await Family.Start();
        var right = await Ask("one");
        Assert.Equal((2, "one"), (right.AccuracyScore, right.IdentifiedWord));
        Assert.InRange(right.Similarity, 0.7f, 1);

        var wrong = await Ask("dad");
        Assert.Equal((0, ""), (wrong.AccuracyScore, wrong.IdentifiedWord));
        Assert.InRange(wrong.Similarity, 0, 0.34f);

        Task<LpActivity.EvaluateSpeechResponse> Ask(string word) => family.Call<LpActivity.EvaluateSpeechResponse>(
            new LpActivity.EvaluateSpeechRequest { TargetWord = word, Audio = ByteString.CopyFrom(File.ReadAllBytes(Path.Combine(Folder, "digit_one_jackson.wav"))) });
    }

    [Fact]
    public async Task What_can_not_be_judged_is_refused_with_a_code_that_the_game_keeps_to_itself()
    {
        await using var family = await Family.Start();
        var sound = ByteString.CopyFrom(File.ReadAllBytes(Path.Combine(Folder, "silence.wav")));
        Assert.Equal(118504, await family.Refusal(new LpActivity.EvaluateSpeechRequest { TargetWord = "one", Audio = ByteString.CopyFromUtf8("RIFF?") }));
        Assert.Equal(119503, await family.Refusal(new LpActivity.EvaluateSpeechRequest { TargetWord = "xylophonist", Audio = sound }));

        await family.Service.DisposeAsync();
        await family.StartService(new LocalServiceOptions { DataFolder = family.DataFolder, Hearing = static () => throw new DllNotFoundException("onnxruntime") });
        Assert.Equal(119504, await family.Refusal(new LpActivity.EvaluateSpeechRequest { TargetWord = "one", Audio = sound }));
    }

    [Fact]
    public async Task A_child_never_waits_for_the_many_recordings_of_somebody_else_and_nobody_is_heard_without_a_session()
    {
        await using var family = await Family.Start();
        await family.Service.DisposeAsync();
        var hearing = new SlowHearing();
        await family.StartService(new LocalServiceOptions { DataFolder = family.DataFolder, Hearing = () => hearing });
        using var other = family.Beside(family.Address);
        other.Token = (await other.Call<AcAccount.CreateFreemiumAccountResponse>(new AcAccount.CreateFreemiumAccountRequest { Username = "another device", UsernameType = AcAccount.UsernameType.DeviceId })).Token;

        var others = Enumerable.Range(0, 10).Select(_ => other.Call<LpActivity.EvaluateSpeechResponse>(Say(SlowHearing.Long))).ToArray();
        await hearing.HasBegun.Task;
        Assert.Equal(2, (await family.Call<LpActivity.EvaluateSpeechResponse>(Say("one"))).AccuracyScore);
        Assert.Equal(1, hearing.Begun);
        hearing.End.Set();
        await Task.WhenAll(others);

        family.Token = "";
        Assert.Equal(123502, await family.Refusal(Say("one")));

        static LpActivity.EvaluateSpeechRequest Say(string word) => new() { TargetWord = word, Audio = ByteString.CopyFrom(File.ReadAllBytes(Path.Combine(Folder, "silence.wav"))) };
    }

    private static float[] Read(string file) => Wave.Read(File.ReadAllBytes(Path.Combine(Folder, file)));

    /// <summary>One word takes it as long as the test likes.</summary>
    private sealed class SlowHearing : IHearing
    {
        public const string Long = "long";

        private int _begun;

        public int Begun => _begun;

        public TaskCompletionSource HasBegun { get; } = new(TaskCreationOptions.RunContinuationsAsynchronously);

        public ManualResetEventSlim End { get; } = new();

        public Verdict Judge(ReadOnlySpan<float> samples, IEnumerable<string> answers)
        {
            if (answers.Contains(Long))
            {
                Interlocked.Increment(ref _begun);
                HasBegun.TrySetResult();
                End.Wait();
            }

            return new(Grade.Right, Mark: 0, answers.First());
        }
    }
}
