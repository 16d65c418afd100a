using Google.Protobuf;

/// <summary>The bytes that the services agreed on: a changed number or type of a field shows here first.</summary>
public class ProfileWireBytesTests
{
    public static TheoryData<IMessage, string> Examples => new()
    {
        { new PsLesson.GetProgressResponse { ProfileUuid = "xyz", Lessons = { ["L1"] = new() { Id = "L1" } } }, "0A 03 78 79 7A 12 0A 0A 02 4C 31 12 04 0A 02 4C 31" },
        { new PsLesson.GetIncompleteActivitiesRequest { ProfileUuid = "xyz", LessonIds = { "L1", "L2" }, LearningPathVersion = 2, Limit = int.MaxValue }, "0A 03 78 79 7A 12 02 4C 31 12 02 4C 32 18 02 20 FF FF FF FF 07" },
        { new PsLesson.EarnPrizeRequest { ProfileUuid = "xyz", LessonId = "L1", LearningPathVersion = 2, SkipAdvance = true }, "0A 03 78 79 7A 12 02 4C 31 20 02 28 01" },
        { new PsLesson.EarnPrizeRequest { ProfileUuid = "xyz", LessonId = "L1", PrizeId = "P1", LearningPathVersion = 2 }, "0A 03 78 79 7A 12 02 4C 31 1A 02 50 31 20 02" },
        { new PsLesson.GetProgressByLessonSequenceRequest { ProfileUuid = "xyz", Level = 1, LessonSequence = 3, LearningPathVersion = 2, IncludeStarsEarned = true }, "0A 03 78 79 7A 10 01 18 03 20 02 28 01" },
        { new PsLesson.LessonProgress { MinutesSpentInLessonActivities = 1.5f }, "45 00 00 C0 3F" },
        { new PsActivitySession.EndRequest { TicketingLevel = PsActivityTicketing.TicketingLevel.Low }, "18 02" },
        { new PsPath.GetProgressRequest { ProfileUuid = "xyz" }, "0A 03 78 79 7A" },
        { new PsPath.GetProgressRequest { ProfileUuid = "xyz", ReturnCompletedLessons = true, LearningPathVersion = 2 }, "0A 03 78 79 7A 10 01 18 02" },
        { new PsPath.CompleteUnitRequest { ProfileUuid = "xyz", PathId = "p-1", Unit = 4, LearningPathVersion = 2 }, "0A 03 78 79 7A 12 03 70 2D 31 18 04 20 02" },
        { new PsActivity.GetStarsEarnedRequest { ProfileUuid = "xyz", ActivityIds = { 5, 300 }, LearningEnvironment = PsActivityTicketing.LearningEnvironment.FreePlay }, "0A 03 78 79 7A 12 03 05 AC 02 18 02" },
        { new PsProfile.UpdateRequest { ProfileUuid = "xyz", ProfileDetails = new() { HasCompletedLpFtue = true } }, "0A 03 78 79 7A 12 02 30 01" },
        { new PsProfile.UpdateRequest { ProfileUuid = "xyz", ProfileDetails = new() { HasCompletedPetParkFtue = true } }, "0A 03 78 79 7A 12 02 38 01" },
        { new PsProfile.GetRequest { ProfileUuids = { "pqr", "xyz" }, IncludeTicketsCount = true, IncludeLevel = true }, "0A 03 70 71 72 0A 03 78 79 7A 18 01 20 01" },
        { new PsProfile.GetResponse { Profiles = { ["xyz"] = new() { ProfileUuid = "xyz", TicketsCount = 5 } } }, "0A 0E 0A 03 78 79 7A 12 07 0A 03 78 79 7A 48 05" },
        { new PsProfile.CreateChildRequest { GroupUuid = "g", ProfileDetails = new() { FirstName = "pqr", Birthdate = "2010-01" }, Level = 1, InitalTicketCount = 0 }, "0A 01 67 12 0E 0A 03 70 71 72 1A 07 32 30 31 30 2D 30 31 18 01" },
        { new PsProfile.ProfileDetails { TovabelMemberId = 1L << 40 }, "28 80 80 80 80 80 20" },
        { new PsInventory.ProfileInventoryDetails { FoodStatus = "2" }, "2A 01 32" },
        { new PsInventory.ProfileInventoryItem { Details = new() }, "42 00" },
        { new PsPet.EnumerateForProfileRequest { Limit = 9999 }, "10 8F 4E" },
        { new PsRect.Rect { X = 1.5f, Height = 2 }, "0D 00 00 C0 3F 1D 00 00 00 40" },

        { new IvPet.EnumerateRequest { Limit = 20, Offset = 40 }, "08 14 10 28" },
        { new IvPet.GetResponse { Id = "a", Cost = 5, ColorOptions = { "x", "y" } }, "0A 01 61 28 05 32 01 78 32 01 79" },
        { new IvPet.GetResponse { IsBaseOption = true, UnlockedAfterLesson = 3 }, "20 01 38 03" },
        { new IvPet.GetResponse { Cost = -1 }, "28 FF FF FF FF FF FF FF FF FF 01" },
        { new IvPet.EnumerateResponse { Pets = { new IvPet.GetResponse() }, Pagination = new IvPagination.Pagination { Total = 1 } }, "0A 00 12 02 18 01" },
        { new IvInventory.GetInfoRequest { InventoryIds = { "a", "b" } }, "0A 01 61 0A 01 62" },
        { new IvInventory.GetInfoResponse { InventoryItems = { ["k"] = new() { Cost = 1 } } }, "0A 07 0A 01 6B 12 02 28 01" },
        { new IvInventory.InventoryObj { Id = "a", InventoryType = "t", Label = "l", IsBaseOption = true, Cost = 5, ColorOptions = { "x" }, UnlockedAfterLesson = 2 }, "0A 01 61 12 01 74 1A 01 6C 20 01 28 05 32 01 78 38 02" },
        { new IvAward.EnumerateRequest { AwardType = "t", Level = 2, Limit = 10 }, "0A 01 74 10 02 18 0A" },
        { new IvAward.AwardObj { AwardType = "t", Label = "l", Level = 1, Unit = 2 }, "0A 01 74 12 01 6C 18 01 20 02" },
        { new IvAward.GetInfoResponse { Awards = { ["a"] = new() { Level = 1 } } }, "0A 07 0A 01 61 12 02 18 01" },
        { new IvResource.EnumerateRequest { Platform = IvResource.Platform.Mobile }, "08 02" },
        { new IvResource.EnumerateResponse { ReferenceTimestamp = 5 }, "18 05" },

        { new InAccount.LogInByTokenRequest { Token = "abc" }, "0A 03 61 62 63" },
        { new InAccount.GetByUsernameRequest { UsernameType = InAccount.UsernameType.EmailAddress }, "10 01" },
        { new InAccount.GetByUserToProductResponse { IsActive = true }, "28 01" },
        { new InAccount.GetByUserToProductResponse { Group = new() }, "42 00" },
        { new InAccount.MigrateFromTovabelRequest { MemberIds = { 1, 300 } }, "0A 03 01 AC 02" },
        { new InAccount.GroupInfo { GroupProfiles = { ["a"] = new() { TicketsCount = 5 } } }, "1A 07 0A 01 61 12 02 20 05" },
        { new InAccount.MigratedChildProfile { TicketsCount = 3, Pets = { new InAccount.PetObj() } }, "10 03 1A 00" },
        { new InProfile.AddTicketsRequest { ProfileUuid = "p1", NumberOfTickets = -5 }, "0A 02 70 31 10 FB FF FF FF FF FF FF FF FF 01" },
        { new InProfile.GetLessonProgressResponse { VocabWords = { "cat", "dog" }, CurrentActivity = new() }, "4A 03 63 61 74 4A 03 64 6F 67 52 00" },
        { new InProfile.GetLessonProgressResponse { AllActivitiesCompleted = true }, "58 01" },
        { new InProfile.CurrentActivity { ActivityId = 7, RequiresMicrophoneAccess = true }, "08 07 18 01" },
        { new InProfile.CreateChildResponse { ProfileDetails = new() }, "12 00" },
        { new InProfile.GetInventoryItemsResponse { Items = { new InInventory.ProfileInventoryItem() } }, "12 00" },
        { new InPagination.Pagination { Limit = 20, Offset = 40, Total = 45 }, "08 14 10 28 18 2D" },
        { new InResource.EnumerateResponse { ApiDomains = new() }, "0A 00" },
        { new InGroup.GetProfilesRequest { GroupUuids = { "a", "b" }, IncludeTicketsCount = true }, "0A 01 61 0A 01 62 10 01" },
        { new InGroup.ProfileObj { ProfileDetails = new(), TicketsCount = 5 }, "12 00 20 05" },
    };

    [Theory]
    [MemberData(nameof(Examples))]
    public void A_message_travels_as_the_agreed_bytes(IMessage message, string hex)
    {
        var bytes = Convert.FromHexString(hex.Replace(" ", ""));

        Assert.Equal(hex, BitConverter.ToString(message.ToByteArray()).Replace('-', ' '));
        Assert.Equal(message, message.Descriptor.Parser.ParseFrom(bytes));
    }
}
