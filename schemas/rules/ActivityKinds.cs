using Google.Protobuf.Reflection;

namespace Kivo.Rules;

/// <summary>The content message of each kind of activity, by its type code.</summary>
public static class ActivityKinds
{
    /// <summary>Null where there is no such kind.</summary>
    public static MessageDescriptor? Find(string type) => type switch
    {
        "ANIMATION" => LpAnimation.GetAnimationContentResponse.Descriptor,
        "ART" => LpArt.GetArtContentResponse.Descriptor,
        "BOOK" => LpBook.GetBookContentResponse.Descriptor,
        "LISTEN_FOR_MEANING" => LpListenForMeaning.GetListenForMeaningContentResponse.Descriptor,
        "PBN" => LpPaintBy.GetPaintByContentResponse.Descriptor,
        "PUZZLE" => LpPuzzle.GetPuzzleContentResponse.Descriptor,
        "PUZZLE_JIGSAW" => LpPuzzleJigsaw.GetPuzzleJigsawContentResponse.Descriptor,
        "QUIZ_SHOW" => LpQuizShow.GetQuizShowContentResponse.Descriptor,
        "READ_FOR_MEANING" => LpReadForMeaning.GetReadForMeaningContentResponse.Descriptor,
        "READ_TO_ME" => LpReadToMe.GetReadToMeContentResponse.Descriptor,
        "SEQUENCING_BITES" => LpSequencingBites.GetSequencingBitesContentResponse.Descriptor,
        "SONG" => LpSong.GetSongContentResponse.Descriptor,
        "SPEECH_PRODUCTION" => LpSpeechProduction.GetSpeechProductionContentResponse.Descriptor,
        "SPEECH_REC" => LpSpeechRec.GetSpeechRecContentResponse.Descriptor,
        "TRACING" => LpTracing.GetTracingContentResponse.Descriptor,
        "WORD_BUBBLES" => LpWordBubbles.GetWordBubblesContentResponse.Descriptor,
        "WORD_TAPPER" => LpWordTapper.GetWordTapperContentResponse.Descriptor,
        _ => null,
    };

    public static bool Contains(string type) => Find(type) is not null;
}
