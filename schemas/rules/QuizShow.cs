using Kivo.Rules;

[assembly: ActivityKind<LpQuizShow.GetQuizShowContentResponse>("QUIZ_SHOW")]

namespace LearningPathServiceProtoLayer.QuizShow.V2;

public sealed partial class GetQuizShowContentResponse : ICheckedContent
{
    /// <summary>Is shown once, before a child's first quiz.</summary>
    public const string Tutorial = "quiz_show_tutorial_video";

    public string BackgroundAddress => $"quiz_show_{Environment?.EnvironmentType}_bg".ToLowerInvariant();

    public IEnumerable<NamedAsset> FindOwnAssets() =>
    [
        new("environment.environment_type", BackgroundAddress, AssetSort.Picture),
        new("game", Tutorial, AssetSort.Film),
    ];

    public IEnumerable<string> FindOwnFaults()
    {
        if (Game is not { Rounds.Count: > 0 })
        {
            yield return "The quiz needs cards.";
        }

        if (Environment?.Host?.ReactionVideos is null)
        {
            yield return "The quiz needs a host who reacts.";
        }

        foreach (var (number, card) in (Game?.Rounds ?? []).Index())
        {
            if (card.Image.Length == 0 || card.Video.Length == 0)
            {
                yield return $"Card {number + 1} needs a picture and the film that asks about it.";
            }
        }
    }
}
