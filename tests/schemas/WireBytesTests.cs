using System.Text;
using Google.Protobuf;
using Google.Protobuf.WellKnownTypes;

/// <summary>The bytes that the services agreed on: a changed number or type of a field shows here first.</summary>
public class WireBytesTests
{
    private const string Uuid = "0f8fad5b-d9cb-469f-a165-70867728950e";
    private const string MinusOne = "FF FF FF FF FF FF FF FF FF 01";

    public static TheoryData<IMessage, string> Examples => new()
    {
        { new LibraryResponse.ResponseObj(), "" },
        { new LibraryResponse.ResponseObj { Success = true, Payload = new Any() }, "08 01 12 00" },
        { new LibraryResponse.ResponseObj { Error = new() { Code = 123118, Message = "a" } }, "1A 07 08 EE C1 07 12 01 61" },

        { new AcResource.EnumerateRequest { Platform = AcResource.Platform.Mobile }, "08 02" },
        { new AcAccount.GetRequest { AccountUuid = Uuid, IncludeDetails = true, IncludeActionItems = true }, $"0A 24 {Hex(Uuid)} 10 01 28 01" },
        { new AcAccount.LoginRequest { Username = Uuid, UsernameType = AcAccount.UsernameType.DeviceId }, $"0A 24 {Hex(Uuid)} 20 03" },
        { new AcAccount.CreateFreemiumAccountRequest { Username = Uuid, UsernameType = AcAccount.UsernameType.DeviceId }, $"0A 24 {Hex(Uuid)} 18 03" },
        { new AcAccount.UpdateRequest { AccountUuid = Uuid, AccountDetails = new() { IsTandcAccepted = true } }, $"0A 24 {Hex(Uuid)} 12 02 18 01" },
        { new AcAccount.CreateRequest { ProfileDetails = new() }, "1A 00" },
        { new AcProfile.ProfileDetails { Level = -1 }, $"30 {MinusOne}" },
        { new AcOnboarding.OnboardingSteps { CanSkip = true, Name = "a", Sequence = 2 }, "08 01 12 01 61 18 02" },
        { new CoResource.EnumerateResponse { ApiEndpoints = { ["a"] = "b" } }, "0A 06 0A 01 61 12 01 62" },

        { new LpActivityV2.GetContentRequest { ActivityId = 5 }, "08 05" },
        { new LpActivityV2.GetContentRequest { ActivityId = 5, Version = 2 }, "08 05 10 02" },
        { new LpActivity.GetContentRequest { ActivityId = 5, Version = 2 }, "08 05 10 02" },
        { new LpPath.GetByLocaleRequest { Locale = "ja-JP" }, $"0A 05 {Hex("ja-JP")}" },
        { new LpLesson.GetInfoRequest { LessonIds = { "a" } }, "0A 01 61" },
        { new LpLesson.GetInfoRequest { LearningPathVersion = 2 }, "10 02" },
        { new LpLesson.LessonObj { Sequence = 3, Unit = 2, LearningPathVersion = 1, Nodes = new(), VocabWords = { "a", "b" } }, "38 03 40 02 50 01 5A 00 62 01 61 62 01 62" },
        { new LpActivityArea.EnumerateActivitiesRequest { Limit = 20, Label = "theater", Category = "all", LearningPathVersion = 3 }, $"08 14 1A 07 {Hex("theater")} 22 03 {Hex("all")} 28 03" },
        { new LpActivityArea.GetRequest { Label = "library" }, $"0A 07 {Hex("library")}" },

        { new LpSong.GetSongContentResponse { ActivityId = 1, Game = new() }, "08 01 3A 00" },
        { new LpSong.Lyric { StartTime = 1.5f, EndTime = 2, Line = "a" }, "0D 00 00 C0 3F 15 00 00 00 40 1A 01 61" },
        { new LpListenForMeaning.GetListenForMeaningContentResponse { CatalogPaths = new(), Game = new() }, "3A 00 42 00" },
        { new LpListenForMeaning.GameHost { Reactions = new(), SecondsBeforeInactivityAudio = 9, QuestionInstructionsAudio = "a", InactivityAudio = "b" }, "0A 00 10 09 1A 01 61 22 01 62" },
        { new LpSequencingBites.Tile { StartPosition = -1 }, $"20 {MinusOne}" },
        { new LpSequencingBites.TutorialStepEvent { Indexes = { 0, 2 } }, "12 02 00 02" },
        { new LpPuzzle.GetPuzzleContentResponse { Environment = new() { BackgroundMusicPath = "a" }, Game = new() { Mode = LpPuzzle.Mode.Jigsaw } }, "32 03 12 01 61 42 02 08 02" },
        { new LpPuzzleJigsaw.GetPuzzleJigsawContentResponse { Environment = new() { BackgroundMusicPath = "a" }, Game = new() { Mode = LpPuzzle.Mode.Jigsaw } }, "32 03 12 01 61 42 02 08 02" },
        { new LpWordTapper.HolePosition { TopPosition = 2 }, "1D 00 00 00 40" },
        { new LpQuizShow.Round { Round_ = 1, IsCorrect = true }, "08 01 20 01" },
    };

    [Theory]
    [MemberData(nameof(Examples))]
    public void A_message_travels_as_the_agreed_bytes(IMessage message, string hex)
    {
        var bytes = Convert.FromHexString(hex.Replace(" ", ""));

        Assert.Equal(hex, Hex(message.ToByteArray()));
        Assert.Equal(message, message.Descriptor.Parser.ParseFrom(bytes));
    }

    private static string Hex(string text) => Hex(Encoding.UTF8.GetBytes(text));

    private static string Hex(byte[] bytes) => BitConverter.ToString(bytes).Replace('-', ' ');
}
