namespace Kivo.Rules;

/// <summary>
/// What is shown and heard around the games: on the pages for the family, on the path, in the town, with the pets and in the
/// maze. These name it themselves; a test tells when one of them names something that is missing here. See <see cref="OwnMedia"/>.
/// </summary>
internal static class OwnPlaces
{
    private static readonly (string Place, AssetSort Sort, string[] Addresses)[] Lists =
    [
        ("Pages", AssetSort.Picture, ["art_cloud", "emoji_electric-plug", "emoji_hamster", "emoji_house", "emoji_wrapped-gift"]),
        ("Pages", AssetSort.Sound, ["voice_ask_grown_up", "voice_game_soon", "voice_lets_go"]),
        ("Pages", AssetSort.Text, ["addressable_config_vocab_words_images"]),
        ("Family", AssetSort.Picture,
        [
            "art_face_sad", "emoji_circus-tent", "emoji_dolphin", "emoji_door", "emoji_flamingo", "emoji_frog", "emoji_gear",
            "emoji_hedgehog", "emoji_honeybee", "emoji_lady-beetle", "emoji_man-medium-dark", "emoji_muted-speaker",
            "emoji_octopus", "emoji_owl", "emoji_panda", "emoji_potted-plant", "emoji_shield", "emoji_snail",
            "emoji_teddy-bear", "emoji_tiger-face", "emoji_unicorn", "emoji_waving-hand", "emoji_woman-medium-light",
        ]),
        ("Family", AssetSort.Sound,
        [
            "SampleSfx", "voice_terms", "voice_what_is_your_name", "voice_when_is_your_birthday", "voice_who_is_playing",
            "voice_your_tickets",
        ]),
        ("Path", AssetSort.Picture,
        [
            "adventure_book_background_leaves_1", "adventure_book_background_leaves_2", "adventure_book_background_leaves_3",
            "adventure_book_background_leaves_4", "art_boat_canyon", "art_boat_japan", "art_boat_scotland", "art_boat_venice",
            "art_node_done", "art_node_locked", "art_node_now", "art_ticket", "emoji_deciduous-tree", "emoji_seedling",
            "emoji_world-map", "tickettown_ticket",
        ]),
        ("Path", AssetSort.Sound,
        [
            "adventure_book_bg_audio", "path_music", "sound_chest_drop", "sound_chest_open", "sound_portal_jump",
            "sound_portal_open", "sound_step", "voice_hello", "voice_new_games", "voice_new_world_soon", "voice_news_book",
            "voice_not_yet", "voice_open_chest", "voice_step_into_portal", "voice_tap_to_play", "voice_your_book",
        ]),
        ("Path", AssetSort.Text, ["figure_chest_atlas", "figure_chest_skeleton", "figure_portal_atlas", "figure_portal_skeleton"]),
        ("Town", AssetSort.Picture,
        [
            "art_town_art", "art_town_games", "art_town_hamster", "art_town_library", "art_town_pets", "art_town_puzzle",
            "art_town_theater", "art_town_tracing", "emoji_artist-palette", "emoji_automobile", "emoji_paw-prints",
            "emoji_performing-arts", "emoji_puzzle-piece", "emoji_taxi", "emoji_video-game",
        ]),
        ("Town", AssetSort.Sound,
        [
            "sound_car_horn", "sound_clouds_close", "sound_clouds_part", "ticket_town_art_house_host",
            "ticket_town_game_house_host", "ticket_town_hamster_host", "ticket_town_library_host", "ticket_town_mrt_host",
            "ticket_town_pet_park_host", "ticket_town_puzzle_house_host", "ticket_town_theater_host", "town_music",
            "voice_more_tickets", "voice_town_hello_gus", "voice_town_hello_kivo", "voice_town_hello_mo", "voice_town_hello_pip",
            "voice_town_hello_quizmaster", "voice_welcome_to_town", "voice_win_tickets",
        ]),
        ("Town", AssetSort.Text, ["MockActivityAreaEnumearateActivities", "MockActivityAreaGet"]),
        ("PetPark", AssetSort.Picture,
        [
            "emoji_pencil", "zivozaz_adoption_bg", "zivozaz_adoption_icon", "zivozaz_bg", "zivozaz_face_green", "zivozaz_face_red",
            "zivozaz_face_yellow", "zivozaz_food_icon", "zivozaz_heart_empty", "zivozaz_heart_full", "zivozaz_play_icon",
            "zivozaz_ticket_icon", "zivozaz_wash_icon", "zivozaz_water_icon",
        ]),
        ("PetPark", AssetSort.Sound,
        [
            "zivozaz_bgm_audio", "zivozaz_host_audio_adopt_a_pet", "zivozaz_host_audio_adoption_center", "zivozaz_host_audio_bored",
            "zivozaz_host_audio_choose_a_pet_to_have", "zivozaz_host_audio_close", "zivozaz_host_audio_dirty",
            "zivozaz_host_audio_earn_tickets", "zivozaz_host_audio_food", "zivozaz_host_audio_happy", "zivozaz_host_audio_hungry",
            "zivozaz_host_audio_not_enough_tickets", "zivozaz_host_audio_pet_park", "zivozaz_host_audio_play",
            "zivozaz_host_audio_proceed_further", "zivozaz_host_audio_thirsty", "zivozaz_host_audio_wash",
            "zivozaz_host_audio_water", "zivozaz_host_audio_what_is_its_name",
        ]),
        ("Maze", AssetSort.Sound, ["voice_hamster_hello", "voice_hamster_help", "voice_hamster_name", "voice_hamster_next_maze"]),
        ("Maze", AssetSort.Text, ["hamster_bgm_playlist", "hamster_piece_data"]),
    ];

    public static IEnumerable<NamedAsset> All =>
        from list in Lists
        from address in list.Addresses
        select new NamedAsset($"{nameof(OwnPlaces)}.{list.Place}", address, list.Sort);
}
