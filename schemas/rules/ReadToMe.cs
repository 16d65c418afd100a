using Kivo.Rules;

[assembly: ActivityKind<LpReadToMe.GetReadToMeContentResponse>("READ_TO_ME")]

namespace LearningPathServiceProtoLayer.ReadToMe.V2;

public sealed partial class GetReadToMeContentResponse : ICheckedContent
{
    public IEnumerable<string> FindOwnFaults() => Game is { Video.Length: > 0 } ? [] : ["There is no film to be shown."];
}
