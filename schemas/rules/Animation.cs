using Kivo.Rules;

[assembly: ActivityKind<LpAnimation.GetAnimationContentResponse>("ANIMATION")]

namespace LearningPathServiceProtoLayer.Animation.V2;

public sealed partial class GetAnimationContentResponse : ICheckedContent
{
    public IEnumerable<string> FindOwnFaults() => Game is { Video.Length: > 0 } ? [] : ["There is no film to be shown."];
}
