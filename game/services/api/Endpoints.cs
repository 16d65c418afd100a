/*
 * Holds the fixed table from which BootstrapApi builds its resource map. The outer key is a
 * service's path, the inner key is the name that callers pass to Api, and the inner value is the
 * operation below that path. Neither scheme nor domain appears here, so one table serves whichever
 * server Bootstrap is given. GetApiData walks both levels and drops the grouping, after which an
 * endpoint is found by its inner key alone. For example, account_login becomes scheme and domain
 * followed by /ws/account/v1.0/rpc/Account/Login/init.
 */
namespace Kivo.Api;

/// <summary>The services' operations by endpoint key, grouped by the path of their service.</summary>
internal static class Endpoints
{
    /// <summary>
    /// Paths start and end with a slash and operations start without one, because nothing is put
    /// between them when they are joined. A key used in two groups makes Bootstrap throw, whereas
    /// one repeated inside a group silently keeps the later value. Operations may repeat:
    /// Resource/Enumerate/init stands under four paths, each time with its own key. Versions of a
    /// service are separate groups, so activity_get goes to v2.0 of learningpath while its other
    /// keys stay on v1.0. Keys are matched by exact case, and health_check must stay equal to the
    /// constant in Api, which looks it up after failed protobuf calls.
    /// </summary>
    public static readonly IReadOnlyDictionary<string, Dictionary<string, string>> ByService = new Dictionary<string, Dictionary<string, string>>
    {
        ["/ws/account/v1.0/rpc/"] = new()
        {
            ["group_get"] = "Group/Get/init",
            ["account_enumerate"] = "Resource/Enumerate/init",
            ["session_validate"] = "Session/Validate/init",
            ["validate_app_version"] = "Session/ValidateAppVersion/init",
            ["account_create"] = "Account/CreateTestAccount/init",
            ["account_create_freemium"] = "Account/CreateFreemiumAccount/init",
            ["account_login"] = "Account/Login/init",
            ["account_logout"] = "Account/Logout/init",
            ["account_update"] = "Account/Update/init",
            ["account_get"] = "Account/Get/init",
            ["account_complete_onboarding"] = "Account/CompleteOnboarding/init",
            ["support_submit_inquiry"] = "Support/SubmitInquiry/init",
        },
        ["/ws/profile/v1.0/rpc/"] = new()
        {
            ["profile_enumerate"] = "Resource/Enumerate/init",
            ["profile_get"] = "Profile/Get/init",
            ["profile_update"] = "Profile/Update/init",
            ["profile_deactivate"] = "Profile/Deactivate/init",
            ["profile_createchild"] = "Profile/CreateChild/init",
            ["profile_createdefaultchild"] = "Profile/CreateDefaultChild/init",
            ["profile_createowner"] = "Profile/CreateOwner/init",
            ["progress_get"] = "Lesson/GetProgress/init",
            ["earn_prize"] = "Lesson/EarnPrize/init",
            ["lesson_sequence"] = "Lesson/SetProgressByLessonSequence/init",
            ["get_incomplete_past_lessons"] = "Lesson/GetIncompletePastLessons/init",
            ["get_incomplete_activities"] = "Lesson/GetIncompleteActivities/init",
            ["lesson_get_progress_by_lesson_sequence"] = "Lesson/GetProgressByLessonSequence/init",
            ["progress_get_current"] = "Path/GetProgress/init",
            ["complete_unit"] = "Path/CompleteUnit/init",
            ["activity_start"] = "ActivitySession/Start/init",
            ["activity_end"] = "ActivitySession/End/init",
            ["record_word_score"] = "ActivitySession/RecordWordScore/init",
            ["activity_get_stars_earned"] = "Activity/GetStarsEarned/init",
            ["skip_activity"] = "Activity/Skip/init",
            ["pet_add_to_profile"] = "Pet/AddToProfile/init",
            ["pet_enumerate_for_profile"] = "Pet/EnumerateForProfile/init",
            ["pet_interact"] = "Pet/Interact/init",
            ["pet_update_name"] = "Pet/UpdateName/init",
            ["pet_get_active"] = "Pet/GetActivePet/init",
            ["hamster_initialize"] = "Hamster/Initialize/init",
            ["hamster_set_active"] = "Hamster/SetActiveHamster/init",
            ["hamster_set_name"] = "Hamster/SaveName/init",
            ["hamster_complete_onboarding"] = "Hamster/CompleteOnboarding/init",
            ["hamster_complete_maze"] = "Hamster/CompleteMaze/init",
        },
        ["/ws/learningpath/v1.0/rpc/"] = new()
        {
            ["learning_path_enumerate"] = "Resource/Enumerate/init",
            ["path_get"] = "Path/Get/init",
            ["path_get_locale"] = "Path/GetByLocale/init",
            ["get_lesson_sequence"] = "Path/GetLessonIdBySequence/init",
            ["lesson_get_info"] = "Lesson/GetInfo/init",
            ["environment_get"] = "Environment/Get/init",
            ["activityarea_enumerate"] = "ActivityArea/Enumerate/init",
            ["activityarea_get"] = "ActivityArea/Get/init",
            ["activityarea_enumerateactivities"] = "ActivityArea/EnumerateActivities/init",
            ["check_audio_response"] = "Activity/EvaluateSpeech/init",
        },
        ["/ws/learningpath/v2.0/rpc/"] = new()
        {
            ["activity_get"] = "Activity/GetContent/init",
        },
        ["/ws/inventory/v1.0/rpc/"] = new()
        {
            ["pet_enumerate"] = "Pet/Enumerate/init",
            ["pet_enumerate_starting_options"] = "Pet/EnumerateStartingOptions/init",
        },
        ["/ws/communication/v1.0/rpc/"] = new()
        {
            ["announcement_enumerate"] = "Announcement/Enumerate/init",
            ["announcement_resource_enumerate"] = "Resource/Enumerate/init",
        },
        ["/ws/internal/v1.0/rpc/"] = new()
        {
            ["log_in_token"] = "Account/LogInByToken/init",
            ["add_tickets"] = "Profile/AddTickets/init",
        },
        ["/ws/log/v1.0/json/"] = new()
        {
            ["event_log"] = "Event/Log/init",
            ["error_log"] = "Error/Log/init",
        },
        ["/ws/account/v1.0/"] = new()
        {
            ["health_check"] = "healthcheck.php",
        },
    };
}
