using System.Globalization;
using Google.Protobuf;
using Kivo.Api;
using Zerin.Engine;
using Zerin.State;

namespace App.Account;

/// <summary>The account's profiles and the child who plays. The profiles are handed out as they are, to be changed in place.</summary>
public class ProfileModel(IApi api) : Model<ProfileState>(new ProfileState())
{
    private const string LastActiveProfileUuid = "last_active_profile_uuid";

    /// <summary>From one child to another, before the change.</summary>
    public event Action<string?, string>? OnChangeProfile;

    /// <summary>The family has lost the child who played. Another one plays from now on, if there is one, and needs a screen of its own.</summary>
    public event Action? OnActiveProfileGone;

    /// <summary>The new child's uuid, month and year of birth.</summary>
    public event Action<string, int, int>? OnCreateProfile;

    public event Action<IReadOnlyDictionary<string, PsProfile.ProfileObj>>? OnProfileInfoUpdated;

    /// <summary>There are more children, or fewer: whoever shows them shows them anew.</summary>
    public event Action? OnChildrenChanged;

    public List<PsProfile.ProfileObj> ChildProfiles => [.. State.Profiles.Values.Where(static profile => !profile.IsGroupOwner)];

    /// <summary>The child who was chosen last on this computer, else the first one. Null without children.</summary>
    public string? ActiveProfileUuid
    {
        get
        {
            if (!string.IsNullOrEmpty(State.ActiveProfileUuid))
            {
                return State.ActiveProfileUuid;
            }

            // As long as the family is asked, nobody plays: who stands in for the player is neither remembered nor missed.
            var child = GetLastActiveUuidFromPrefStore() ?? ChildProfiles.FirstOrDefault()?.ProfileUuid;
            return IsPlayerUnknown ? child : State.ActiveProfileUuid = child;
        }
    }

    public PsProfile.ProfileObj? ActiveProfile =>
        ActiveProfileUuid is { } uuid ? State.Profiles.GetValueOrDefault(uuid) : null;

    /// <summary>There are several children, and this computer can't tell who played last: the path of the first one would open for all.</summary>
    public bool IsPlayerUnknown => ChildProfiles.Count > 1 && GetLastActiveUuidFromPrefStore() is null;

    public string? GetLastActiveUuidFromPrefStore()
    {
        var uuid = Preferences.GetString(LastActiveProfileUuid);
        // Before the profiles are loaded nobody can tell whether the remembered child is one of them.
        if (uuid.Length == 0 || State.Profiles.Count == 0)
        {
            return null;
        }

        if (CheckIfProfileExists(uuid))
        {
            return uuid;
        }

        Log.Error("The cached profile is not existed in this account, will delete it from PrefStore");
        Preferences.Delete(LastActiveProfileUuid);
        return null;
    }

    public bool CheckIfProfileExists(string? profileUuid)
    {
        if (profileUuid is not null && State.Profiles.ContainsKey(profileUuid))
        {
            return true;
        }

        Log.Error($"{profileUuid} does not belong to this account");
        return false;
    }

    public PsProfile.ProfileObj? GetOwnerProfile()
    {
        var owner = State.Profiles.Values.FirstOrDefault(static profile => profile.IsGroupOwner);
        if (owner is null)
        {
            Log.Error("No owner profile found in account!");
        }

        return owner;
    }

    public PsProfile.ProfileObj? GetProfile(string profileUuid) =>
        CheckIfProfileExists(profileUuid) ? State.Profiles[profileUuid] : null;

    /// <summary>Lets another child play. False when the account has no such child.</summary>
    public bool ChangeProfile(string profileUuid)
    {
        if (!CheckIfProfileExists(profileUuid))
        {
            Log.Error("Attempting to change to a profile that does not exist.");
            return false;
        }

        LetPlay(profileUuid, after: ActiveProfileUuid);
        return true;
    }

    /// <summary>Loads these profiles anew, with their tickets and levels.</summary>
    /// <param name="childProfileUuids">Which ones.</param>
    /// <param name="isAsked">False for a refresh that nobody waits for: when it fails, nobody is told.</param>
    public async Task GetProfileInfoFromApi(IEnumerable<string> childProfileUuids, bool isAsked = true)
    {
        var request = new PsProfile.GetRequest { ProfileUuids = { childProfileUuids }, IncludeTicketsCount = true, IncludeLevel = true };
        var reply = await api.RequestProtobuf<PsProfile.GetResponse>("profile_get", request.ToByteArray(), RequestArgs.For(isAsked), isCritical: isAsked);
        var before = ChildProfiles.ConvertAll(static child => child.ProfileUuid);
        State.Profiles.Clear();
        foreach (var (uuid, profile) in reply.Profiles)
        {
            State.Profiles.Add(uuid, profile);
        }

        var isGone = State.ActiveProfileUuid is { } player && !KeepPlaying(player);
        OnProfileInfoUpdated?.Invoke(State.Profiles);
        if (!before.SequenceEqual(ChildProfiles.Select(static child => child.ProfileUuid)))
        {
            OnChildrenChanged?.Invoke();
        }

        if (isGone)
        {
            OnActiveProfileGone?.Invoke();
        }
    }

    /// <summary>Sends only what is given; a level of -1 stays as it is.</summary>
    public async Task UpdateProfile(string profileUuid, int level = -1, PsProfile.ProfileDetails? details = null)
    {
        if (!CheckIfProfileExists(profileUuid))
        {
            return;
        }

        var request = new PsProfile.UpdateRequest { ProfileUuid = profileUuid, ProfileDetails = details };
        if (level != -1)
        {
            request.Level = level;
        }

        await api.RequestProtobuf<PsProfile.UpdateResponse>("profile_update", request.ToByteArray());
    }

    public async Task DeactivateProfile(string profileUuid)
    {
        if (CheckIfProfileExists(profileUuid))
        {
            var request = new PsProfile.DeactivateRequest { ProfileUuid = profileUuid };
            await api.RequestProtobuf<PsProfile.DeactivateResponse>("profile_deactivate", request.ToByteArray());
        }
    }

    /// <summary>Gives the new child's uuid, or null. Load the profiles to have it among them.</summary>
    public Task<string?> CreateChild(string groupUuid, int level, PsProfile.ProfileDetails details) => Create(groupUuid, async () =>
    {
        var request = new PsProfile.CreateChildRequest { GroupUuid = groupUuid, InitalTicketCount = 0, Level = level, ProfileDetails = details };
        var reply = await api.RequestProtobuf<PsProfile.CreateChildResponse>("profile_createchild", request.ToByteArray());
        return (reply.ProfileUuid, reply.ProfileDetails?.Birthdate);
    });

    /// <summary>Like <see cref="CreateChild"/>, without asking anybody for a name.</summary>
    public Task<string?> CreateDefaultChild(string groupUuid) => Create(groupUuid, async () =>
    {
        var request = new PsProfile.CreateDefaultChildRequest { GroupUuid = groupUuid };
        var reply = await api.RequestProtobuf<PsProfile.CreateDefaultChildResponse>("profile_createdefaultchild", request.ToByteArray());
        return (reply.ProfileUuid, reply.ProfileDetails?.Birthdate);
    });

    public async Task CreateOwner(string groupUuid, string profileUuid, int profileTypeId, PsProfile.ProfileDetails details)
    {
        var request = new PsProfile.CreateOwnerRequest
        {
            ProfileUuid = profileUuid,
            ProfileTypeId = profileTypeId,
            GroupUuid = groupUuid,
            ProfileDetails = details,
        };
        try
        {
            await api.RequestProtobuf<PsProfile.CreateOwnerResponse>("profile_createowner", request.ToByteArray());
        }
        catch (Exception e) when (e is not OperationCanceledException)
        {
            Log.Error("Unable to create an owner profile");
            throw;
        }
    }

    /// <summary>The child who was chosen last stays remembered for the next sign-in.</summary>
    public void ClearProfileData()
    {
        State.Profiles.Clear();
        State.ActiveProfileUuid = null;
    }

    public (int Month, int Year) SplitBirthdate(string birthDate)
    {
        var parts = birthDate.Split('-');
        return (int.Parse(parts[1], CultureInfo.InvariantCulture), int.Parse(parts[0], CultureInfo.InvariantCulture));
    }

    /// <summary>False when the family has lost this child; the first of the others plays then.</summary>
    private bool KeepPlaying(string player)
    {
        if (State.Profiles.ContainsKey(player))
        {
            // An elder child that comes back to the family must not take its place at the next start.
            Preferences.SetString(LastActiveProfileUuid, player);
            return true;
        }

        State.ActiveProfileUuid = null;
        if (ChildProfiles.FirstOrDefault() is { } next)
        {
            LetPlay(next.ProfileUuid, after: player);
        }

        return false;
    }

    private void LetPlay(string profileUuid, string? after)
    {
        OnChangeProfile?.Invoke(after, profileUuid);
        State.ActiveProfileUuid = profileUuid;
        Preferences.SetString(LastActiveProfileUuid, profileUuid);
    }

    private async Task<string?> Create(string groupUuid, Func<Task<(string Uuid, string? Birthdate)>> call)
    {
        string uuid;
        string? birthdate;
        try
        {
            (uuid, birthdate) = await call();
        }
        catch (Exception e) when (e is not OperationCanceledException)
        {
            Log.Error($"Unable to create new profile under group {groupUuid}");
            return null;
        }

        try
        {
            var (month, year) = SplitBirthdate(birthdate ?? "");
            OnCreateProfile?.Invoke(uuid, month, year);
        }
        catch (Exception e) when (e is not OperationCanceledException)
        {
            // The child is there: only those who wanted to hear of it don't.
            Log.Warning($"The new profile was not reported: {e.Message}");
        }

        return uuid;
    }
}
