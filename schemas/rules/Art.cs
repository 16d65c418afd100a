using Kivo.Rules;

[assembly: ActivityKind<LpArt.GetArtContentResponse>("ART")]

namespace LearningPathServiceProtoLayer.Art.V2;

public sealed partial class GetArtContentResponse : ICheckedContent
{
    public IEnumerable<string> FindOwnFaults() =>
        Environment?.Background is { Length: > 0 } ? [] : ["The environment needs a background: the picture to color."];
}
