using Kivo.Rules;

[assembly: ActivityKind<LpBook.GetBookContentResponse>("BOOK")]

namespace LearningPathServiceProtoLayer.Book.V2;

public sealed partial class GetBookContentResponse : ICheckedContent
{
    public IEnumerable<string> FindOwnFaults() =>
        Game is { BookContent: var text } && text.StartsWith('[') ? [] : ["A book needs the list of its things as its content."];
}
