using App.Audio;
using App.Core.Bootloader;
using App.OptionsMenu.Scripts;
using App.SplashScreen;
using App.Start;
using App.UI.Kit;
using Kivo.Tests.Ui;
using Zerin.Engine;
using Zerin.State;

namespace Kivo.Tests.Account;

public sealed class OptionsTests
{
    private static readonly (int, int) Before = (1920, 1080);
    private static readonly (int, int) Chosen = (1280, 720);

    private readonly Folders _folders = Folders.InMemory() with { Shipped = SampleStage.Shipped };

    [Theory]
    [InlineData("Keep", true)]
    [InlineData("Back", false)]
    [InlineData("nothing", false)]
    [InlineData("the scene ends", false)]
    public void Only_a_confirmed_size_of_the_window_stays(string answer, bool stays)
    {
        using (var game = OpenOptions("options_window"))
        {
            game.Click("1280 x 720");
            game.Click("Apply");
            game.Run(1);
            Assert.Equal((Chosen, false), (Display.WindowSize, Display.IsFullScreen));

            switch (answer)
            {
                case "nothing":
                    game.Run(8.5);
                    Assert.Equal(Chosen, Display.WindowSize);
                    game.Run(1);
                    break;
                case "the scene ends":
                    Scene.Load("Hud");
                    game.Run(1);
                    break;
                default:
                    game.Click(answer);
                    break;
            }

            Assert.Equal(stays ? (Chosen, false) : (Before, true), (Display.WindowSize, Display.IsFullScreen));
        }

        using var next = Open(SplashScene.Name);
        Assert.Equal(stays ? (Chosen, false) : (Before, true), (Display.WindowSize, Display.IsFullScreen));
    }

    [Fact]
    public void A_window_that_the_program_chose_stays_as_it_is()
    {
        using (var game = Open("Hud"))
        {
            Preferences.SetInt("resolutionWidth", 1280);
            Preferences.SetInt("resolutionHeight", 720);
            Preferences.SetInt("isFullScreen", 0);
        }

        using var next = Open(SplashScene.Name, new StartOptions { KeepsWindow = true });
        Assert.Equal(Before, Display.WindowSize);
    }

    [Fact]
    public void A_size_that_can_not_be_shown_is_forgotten()
    {
        using (var game = Open("Hud"))
        {
            Preferences.SetInt("resolutionWidth", 0);
            Preferences.SetInt("resolutionHeight", -720);
            Preferences.SetInt("isFullScreen", 0);
        }

        using var next = Open(SplashScene.Name);
        Assert.Equal((Before, true), (Display.WindowSize, Display.IsFullScreen));
    }

    [Fact]
    public void Saving_power_lasts()
    {
        using (var game = OpenOptions("options_picture"))
        {
            Assert.False(((PressNode)game.Find("Apply")).Interactable);
            game.Find<ImageQualityPanelController>().Slider.Value = 0;
            game.Click("Apply");
            Assert.Equal(30, Display.DrawingRate);
        }

        using var next = Open(SplashScene.Name);
        Assert.Equal(30, Display.DrawingRate);
    }

    [Fact]
    public void Effects_are_heard_while_their_volume_is_chosen()
    {
        using var game = OpenOptions("options_sound");
        game.Run(1);
        var effects = (SliderBar)game.Find("Effects").Children[2];
        effects.Value = 0.155f;
        effects.Value = 0.125f;
        game.Step();

        Assert.Single(game.Sounds);
        Assert.True(game.Reads("12%"));
    }

    [Fact]
    public void Music_and_effects_have_their_own_loudness_and_silence_also_the_next_time()
    {
        using (var game = OpenOptions("options_sound"))
        {
            var (music, effects) = (game.Find("Music"), game.Find("Effects"));
            ((SliderBar)music.Children[2]).Value = 0.5f;
            ((SliderBar)effects.Children[2]).Value = 0.25f;
            game.Click(music.Children[0]);
            Assert.Equal((0.5f, true, 0.25f, false), Heard());
        }

        using var next = OpenOptions("options_sound");
        Assert.Equal((0.5f, true, 0.25f, false), Heard());

        static (float Music, bool IsMusicMute, float Effects, bool AreEffectsMute) Heard()
        {
            var player = GlobalContext.Need<IAudioPlayer>();
            return (player.GetBGMVolume(), player.IsBgmMute(), player.GetSfxVolume(), player.IsSfxMute());
        }
    }

    [Theory]
    [InlineData("1024x768 1280x720 1920x1080 1280x720 640x480", "640x480 1024x768 1280x720 1920x1080")]
    [InlineData("959x600 960x600 3840x2160", "960x600 3840x2160")]
    [InlineData("800x1 800x2 800x3 800x4 800x5 800x6 800x7 800x8 800x9 800x10 800x11 800x12", "800x1 800x3 800x4 800x5 800x7 800x9 800x10 800x12")]
    public void At_most_eight_useful_sizes_are_offered(string display, string offered) =>
        Assert.Equal(offered, string.Join(' ', ResolutionPanelController.ResolutionsToUse(
            [.. display.Split(' ').Select(static size => size.Split('x')).Select(static size => new DisplayMode(int.Parse(size[0]), int.Parse(size[1]), 60))])
            .Select(static mode => $"{mode.Width}x{mode.Height}")));

    [Fact]
    public void The_options_open_also_where_no_size_of_the_window_can_be_chosen()
    {
        using var game = Open("Options", height: 270);
        game.RunUntil(static () => Scene.FindAll<OptionsMenuController>().Any(static menu => menu.Background.Active), what: "the options");
        Assert.Null(game.TryFind("options_window"));
    }

    [Fact]
    public void A_hasty_finger_opens_one_menu()
    {
        using var game = Open("Options");
        game.RunUntil(static () => Scene.FindAll<SettingsMenuButton>().Any());
        var button = game.Find<SettingsMenuButton>();
        button.OpenOptionsMenu();
        button.OpenOptionsMenu();
        game.Run(1);
        Assert.Single(Scene.FindAll<OptionsMenuController>(alsoInactive: true));
    }

    private GameDriver OpenOptions(string tab)
    {
        var game = Open("Options", new StartOptions());
        Display.SetResolution(1920, 1080, fullScreen: true);
        game.RunUntil(() => game.TryFind(tab) is not null);
        game.Run(0.5);
        game.Click(tab);
        game.Run(0.5);
        return game;
    }

    private GameDriver Open(string scene, StartOptions? options = null, int height = 1080)
    {
        var game = new JudgedGame(devices => devices with { Folders = _folders }, height * 16 / 9, height);
        GameSetup.Register();
        GameSetup.Begin(scene, options ?? new StartOptions());
        game.Run(0.1);
        return game;
    }
}
