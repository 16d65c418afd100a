using App.Activities.Understanding;
using App.Services.Content;
using App.UI.Kit;
using Zerin.Engine;

namespace Kivo.Tests.Understanding;

public sealed class ReadAlongTests
{
    // Of the letters for reading, as shares of their size, from the middle of a line: a "d" reaches up, a "g" down.
    private const float Top = 0.428f;
    private const float Bottom = -0.602f;
    private const float PipHeight = 135;
    private const float PipWidth = 120;
    private const float HopSeconds = 0.25f;

    // A hop that follows at once begins with a step in which she hangs in the air.
    private const int StepsOfRest = 2;

    [Fact]
    public void Pip_stands_on_the_word_that_is_heard_and_covers_no_letter_of_any_line()
    {
        using var game = new GameHarness();
        game.RunUntilScene("LearningPath_Japan");
        var page = new ReadAlong(new(954, 536));
        Scene.Register("Text to read", () => [new Node("Camera", new Camera()), new UiNode("Canvas", new Canvas()) { Children = { page } }]);
        Scene.Load("Text to read");
        var media = new LoadedAssets();
        var loading = media.Load<AudioClip>("voice_speak_louder", CancellationToken.None);
        game.RunUntil(() => loading.IsCompleted);
        var place = page.Children.OfType<UiNode>().Single(static node => node.Name == "Place");
        foreach (var text in (string[])["a big dog", "It's slow and it can climb.", "It's black and yellow, and it likes flowers.", "You go up and then you go down, down, down."])
        {
            page.Show(text);
            var reading = page.Read(loading.Result!, CancellationToken.None); // It was just waited for.
            var (before, steps, looks) = (place.At, 0, 0);
            game.RunUntil(() =>
            {
                steps = place.At == before ? steps + 1 : 0;
                before = place.At;
                if (steps > StepsOfRest)
                {
                    looks++;
                    Assert.DoesNotContain(page.Children.OfType<Text>(), word => Covers(place, word));
                    Assert.True(Scene.FindAll<AudioSource>().Where(source => source.IsPlaying && source.Clip == loading.Result).All(IsOnWordOf));
                }

                return reading.IsCompleted;
            }, 30, "the end of the text");
            Assert.True(looks > 10);
        }

        media.Release();

        // On her way to the next word she is on neither.
        bool IsOnWordOf(AudioSource voice)
        {
            var words = page.Children.OfType<Text>().ToArray();
            var heard = voice.Clip!.Words.Take(words.Length).Count(word => word.Second <= voice.Time); // It was just found by its clip.
            return voice.Clip.Words.Any(word => MathF.Abs(word.Second - voice.Time) < HopSeconds) || MathF.Abs(words[Math.Max(0, heard - 1)].At.X - place.At.X) < 1;
        }
    }

    private static bool Covers(UiNode pip, Text word)
    {
        var (size, half) = (word.Label.FontSize, (word.Size.X + (PipWidth * pip.Scale.X)) / 2);
        return MathF.Abs(pip.At.X - word.At.X) < half &&
               pip.At.Y < word.At.Y + (size * Top) - 1 && pip.At.Y + (PipHeight * pip.Scale.Y) > word.At.Y + (size * Bottom) + 1;
    }
}
