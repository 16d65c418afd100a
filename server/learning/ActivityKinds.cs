using Google.Protobuf;
using Google.Protobuf.Reflection;

namespace Kivo.Server.Learning;

/// <summary>The content message of each kind of activity, by its type code.</summary>
internal static class ActivityKinds
{
    private static readonly Dictionary<string, Func<MessageDescriptor>> Messages = new()
    {
        ["ANIMATION"] = () => LpAnimation.GetAnimationContentResponse.Descriptor,
        ["ART"] = () => LpArt.GetArtContentResponse.Descriptor,
        ["BOOK"] = () => LpBook.GetBookContentResponse.Descriptor,
        ["LISTEN_FOR_MEANING"] = () => LpListenForMeaning.GetListenForMeaningContentResponse.Descriptor,
        ["PBN"] = () => LpPaintBy.GetPaintByContentResponse.Descriptor,
        ["PUZZLE"] = () => LpPuzzle.GetPuzzleContentResponse.Descriptor,
        ["PUZZLE_JIGSAW"] = () => LpPuzzleJigsaw.GetPuzzleJigsawContentResponse.Descriptor,
        ["QUIZ_SHOW"] = () => LpQuizShow.GetQuizShowContentResponse.Descriptor,
        ["READ_FOR_MEANING"] = () => LpReadForMeaning.GetReadForMeaningContentResponse.Descriptor,
        ["READ_TO_ME"] = () => LpReadToMe.GetReadToMeContentResponse.Descriptor,
        ["SEQUENCING_BITES"] = () => LpSequencingBites.GetSequencingBitesContentResponse.Descriptor,
        ["SONG"] = () => LpSong.GetSongContentResponse.Descriptor,
        ["SPEECH_PRODUCTION"] = () => LpSpeechProduction.GetSpeechProductionContentResponse.Descriptor,
        ["SPEECH_REC"] = () => LpSpeechRec.GetSpeechRecContentResponse.Descriptor,
        ["TRACING"] = () => LpTracing.GetTracingContentResponse.Descriptor,
        ["WORD_BUBBLES"] = () => LpWordBubbles.GetWordBubblesContentResponse.Descriptor,
        ["WORD_TAPPER"] = () => LpWordTapper.GetWordTapperContentResponse.Descriptor,
    };

    public static bool Contains(string type) => Messages.ContainsKey(type);

    public static IMessage Read(Activity activity, string json)
    {
        try
        {
            var content = JsonParser.Default.Parse(json, Messages[activity.Type]());
            // Every kind begins with these three.
            Set(content, "activity_id", activity.Id);
            Set(content, "activity_type", activity.Type);
            Set(content, "version", activity.Version);
            return content;
        }
        catch (Exception e) when (e is InvalidProtocolBufferException or InvalidJsonException)
        {
            throw new ContentPackException(Activity.FileOf(activity.Id), $"this is no {activity.Type} content: {e.Message}");
        }
    }

    private static void Set(IMessage content, string field, object value) =>
        content.Descriptor.FindFieldByName(field).Accessor.SetValue(content, value);
}
