using Google.Protobuf;
using Google.Protobuf.Reflection;
using LearningPathServiceProtoLayer.Animation.V2;
using LearningPathServiceProtoLayer.Art.V2;
using LearningPathServiceProtoLayer.Book.V2;
using LearningPathServiceProtoLayer.ListenForMeaning.V2;
using LearningPathServiceProtoLayer.PaintBy.V2;
using LearningPathServiceProtoLayer.QuizShow.V2;
using LearningPathServiceProtoLayer.ReadForMeaning.V2;
using LearningPathServiceProtoLayer.ReadToMe.V2;
using LearningPathServiceProtoLayer.SequencingBites.V2;
using LearningPathServiceProtoLayer.Song.V2;
using LearningPathServiceProtoLayer.SpeechProduction.V2;
using LearningPathServiceProtoLayer.SpeechRec.V2;
using LearningPathServiceProtoLayer.Tracing.V2;
using LearningPathServiceProtoLayer.WordBubbles.V2;
using LearningPathServiceProtoLayer.WordTapper.V2;

namespace Kivo.Server.Learning;

/// <summary>The content message of each kind of activity, by its type code.</summary>
internal static class ActivityKinds
{
    private static readonly Dictionary<string, Func<MessageDescriptor>> Messages = new()
    {
        ["ANIMATION"] = () => GetAnimationContentResponse.Descriptor,
        ["ART"] = () => GetArtContentResponse.Descriptor,
        ["BOOK"] = () => GetBookContentResponse.Descriptor,
        ["LISTEN_FOR_MEANING"] = () => GetListenForMeaningContentResponse.Descriptor,
        ["PBN"] = () => GetPaintByContentResponse.Descriptor,
        ["PUZZLE"] = () => LpPuzzle.GetPuzzleContentResponse.Descriptor,
        ["PUZZLE_JIGSAW"] = () => LpPuzzleJigsaw.GetPuzzleJigsawContentResponse.Descriptor,
        ["QUIZ_SHOW"] = () => GetQuizShowContentResponse.Descriptor,
        ["READ_FOR_MEANING"] = () => GetReadForMeaningContentResponse.Descriptor,
        ["READ_TO_ME"] = () => GetReadToMeContentResponse.Descriptor,
        ["SEQUENCING_BITES"] = () => GetSequencingBitesContentResponse.Descriptor,
        ["SONG"] = () => GetSongContentResponse.Descriptor,
        ["SPEECH_PRODUCTION"] = () => GetSpeechProductionContentResponse.Descriptor,
        ["SPEECH_REC"] = () => GetSpeechRecContentResponse.Descriptor,
        ["TRACING"] = () => GetTracingContentResponse.Descriptor,
        ["WORD_BUBBLES"] = () => GetWordBubblesContentResponse.Descriptor,
        ["WORD_TAPPER"] = () => GetWordTapperContentResponse.Descriptor,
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
