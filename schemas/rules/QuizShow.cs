using Kivo.Rules;

[assembly: ActivityKind<LpQuizShow.GetQuizShowContentResponse>("QUIZ_SHOW")]

namespace LearningPathServiceProtoLayer.QuizShow.V2;

public sealed partial class GetQuizShowContentResponse : ICheckedContent
{
    public string BackgroundAddress => $"quiz_show_{Environment?.EnvironmentType}_bg".ToLowerInvariant();

    public IEnumerable<NamedAsset> FindOwnAssets() =>
    [
        new("environment.environment_type", BackgroundAddress, AssetSort.Picture),
        new("game", OwnMedia.QuizTutorial, AssetSort.Film),
        .. OwnMedia.Sounds(OwnMedia.QuizMusic, OwnMedia.QuizClock),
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
