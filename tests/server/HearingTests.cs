using System.Globalization;
using Google.Protobuf;
using Kivo.Hearing;

namespace Kivo.Server.Tests;

public sealed class HearingTests
{
    private static readonly string Folder = Path.Combine(AppContext.BaseDirectory, "hearing");

    [Fact]
    public void Each_recording_is_judged_as_the_model_was_measured()
    {
        var cases = File.ReadLines(Path.Combine(Folder, "cases.tsv")).Skip(1).Select(static line => line.Split('\t')).ToArray();
        Assert.True(cases.Length > 100);
        foreach (var cells in cases)
        {
            var (file, word) = (cells[0], cells[1]);
            var verdict = WordHearing.Usual.Judge(Wave.Read(File.ReadAllBytes(Path.Combine(Folder, file))), [word]);
            Assert.Equal($"{file} {word}: {cells[3]}", $"{file} {word}: {verdict?.Grade.ToString().ToLowerInvariant()}");
            Assert.Equal(double.Parse(cells[4], CultureInfo.InvariantCulture), verdict!.Mark, 0.02);
        }
    }

    [Fact]
    public void Of_hundreds_of_right_answers_the_one_that_was_said_is_found()
    {
        var words = File.ReadLines(Path.Combine(WordHearing.UsualFolder, "words.tsv")).Skip(1).Select(static line => line.Split('\t')[0]).ToArray();
        var said = Wave.Read(File.ReadAllBytes(Path.Combine(Folder, "digit_one_jackson.wav")));
        Assert.Equal((Grade.Right, "one"), WordHearing.Usual.Judge(said, words) is { } verdict ? (verdict.Grade, verdict.Answer) : default);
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
}
