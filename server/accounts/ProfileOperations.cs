using System.Globalization;
using Kivo.Server.Learning;
using Kivo.Server.Rpc;

namespace Kivo.Server.Accounts;

/// <summary>The children of a family and their details.</summary>
internal sealed class ProfileOperations(ContentPack pack, int welcomeTickets, string language)
{
    private const string BirthForm = "yyyy-MM";
    private const int UsualAge = 5;
    private const int MostChildren = 40; // A whole class may play at one computer.

    private string UsualName => language.StartsWith("vi", StringComparison.Ordinal) ? "Bạn nhỏ" : "Explorer";

    public void AddTo(Operations operations)
    {
        operations.Serve<PsProfile.GetRequest, PsProfile.GetResponse>(Get);
        operations.Serve<PsProfile.UpdateRequest, PsProfile.UpdateResponse>(Update);
        operations.Serve<PsProfile.CreateChildRequest, PsProfile.CreateChildResponse>(CreateChild);
        operations.Serve<PsProfile.CreateDefaultChildRequest, PsProfile.CreateDefaultChildResponse>(CreateDefaultChild);
        operations.Serve<PsProfile.CreateOwnerRequest, PsProfile.CreateOwnerResponse>(
            (call, _) => new() { ProfileUuid = Profile.OwnerOf(call, call.Account) });
        operations.Serve<PsProfile.DeactivateRequest, PsProfile.DeactivateResponse>(Deactivate);
    }

    /// <summary>In the order asked for: the game takes the first child when none was chosen yet.</summary>
    private PsProfile.GetResponse Get(Call call, PsProfile.GetRequest request)
    {
        var reply = new PsProfile.GetResponse();
        var profiles = Find();
        if (profiles.Any(static profile => profile is { IsOwner: false, IsActive: true, Details.Avatar: "" }))
        {
            Faces.Deal(call);
            profiles = Find();
        }

        foreach (var profile in profiles)
        {
            if (profile is { IsOwner: false, Details.FirstName: "" })
            {
                profile.Details.FirstName = UsualName; // Its own was lost with a damaged file.
            }

            reply.Profiles[profile.Uuid] = new PsProfile.ProfileObj
            {
                ProfileUuid = profile.Uuid,
                GroupUuid = profile.Group,
                IsActive = profile.IsActive,
                IsGroupOwner = profile.IsOwner,
                ProfileDetails = Speaking(profile.Details),
                DateCreated = profile.Created,
                TicketsCount = profile.Tickets,
                Level = pack.FindLesson(profile.Lesson)?.Level.Number ?? 1,
            };
        }

        return reply;

        List<Profile> Find() => [.. request.ProfileUuids.Select(uuid => Profile.Find(call, uuid)).OfType<Profile>()];
    }

    /// <summary>A request names only the details it sets, so the others stay.</summary>
    private PsProfile.UpdateResponse Update(Call call, PsProfile.UpdateRequest request)
    {
        var profile = Profile.Of(call, request.ProfileUuid);
        profile.Details.MergeFrom(request.ProfileDetails);
        Shorten(profile.Details);
        call.Data.Do($"UPDATE profiles SET details = {profile.Details} WHERE uuid = {profile.Uuid}");
        return new PsProfile.UpdateResponse
        {
            ProfileUuid = profile.Uuid,
            PathId = pack.FindLesson(profile.Lesson)?.Level.Id ?? "",
            LessonId = profile.Lesson,
            Locale = pack.Locale,
            ProfileDetails = profile.Details,
        };
    }

    private PsProfile.CreateChildResponse CreateChild(Call call, PsProfile.CreateChildRequest request)
    {
        var tickets = request.InitalTicketCount > 0 ? request.InitalTicketCount : welcomeTickets;
        var child = Add(call, request.ProfileDetails ?? new PsProfile.ProfileDetails(), request.Level, tickets);
        return new PsProfile.CreateChildResponse
        {
            ProfileUuid = child.Uuid,
            GroupUuid = child.Group,
            IsActive = true,
            ProfileDetails = child.Details,
            DateCreated = child.Created,
            DateUpdated = child.Created,
            Level = pack.FindLesson(child.Lesson)?.Level.Number ?? 1,
        };
    }

    private PsProfile.CreateDefaultChildResponse CreateDefaultChild(Call call, PsProfile.CreateDefaultChildRequest request)
    {
        var child = Add(call, new PsProfile.ProfileDetails { FirstName = UsualName }, level: 1, welcomeTickets);
        return new PsProfile.CreateDefaultChildResponse
        {
            ProfileUuid = child.Uuid,
            GroupUuid = child.Group,
            IsActive = true,
            ProfileDetails = child.Details,
            DateCreated = child.Created,
            DateUpdated = child.Created,
            Level = 1,
        };
    }

    /// <summary>Children who have chosen nothing speak as their computer does.</summary>
    private PsProfile.ProfileDetails Speaking(PsProfile.ProfileDetails details)
    {
        if (language.Length > 0 && details.ProfileLocale == pack.Locale.ToLowerInvariant())
        {
            details.ProfileLocale = language;
        }

        return details;
    }

    private static void Shorten(PsProfile.ProfileDetails details)
    {
        details.FirstName = Names.Shorten(details.FirstName);
        details.LastName = Names.Shorten(details.LastName);
        details.Avatar = Names.Shorten(details.Avatar);
        details.Birthdate = Names.Shorten(details.Birthdate);
        details.ProfileLocale = Names.Shorten(details.ProfileLocale);
    }

    private Profile Add(Call call, PsProfile.ProfileDetails details, int level, int tickets)
    {
        if (Profile.AllOf(call, call.Account, includeInactive: true).Count > MostChildren)
        {
            throw Refusal.TooMuch($"A family has up to {MostChildren} children.");
        }

        // The game takes a child without a readable month of birth for a failure.
        if (!DateTime.TryParseExact(details.Birthdate, BirthForm, CultureInfo.InvariantCulture, DateTimeStyles.None, out _))
        {
            details.Birthdate = call.Now.AddYears(-UsualAge).ToString(BirthForm, CultureInfo.InvariantCulture);
        }

        details.ProfileLocale = pack.Locale.ToLowerInvariant();
        Shorten(details);
        var first = pack.Lessons.FirstOrDefault(lesson => lesson.Level.Number >= level) ?? pack.Lessons.LastOrDefault();
        return Profile.Of(call, Profile.Add(call, call.Account, details, isOwner: false, tickets, first?.Id ?? ""));
    }

    private static PsProfile.DeactivateResponse Deactivate(Call call, PsProfile.DeactivateRequest request)
    {
        var profile = Profile.Of(call, request.ProfileUuid);
        call.Data.Do($"UPDATE profiles SET is_active = 0 WHERE uuid = {profile.Uuid} AND NOT is_owner");
        return new PsProfile.DeactivateResponse();
    }
}
