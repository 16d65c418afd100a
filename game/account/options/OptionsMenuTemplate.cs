using System.Numerics;
using App.Audio;
using App.OptionsMenu.Scripts;
using App.UI.Kit;
using Kivo.Analytics;
using Zerin.Engine;
using Zerin.State;

namespace App.Account.Options;

/// <summary>The look of the options.</summary>
public static class OptionsMenuTemplate
{
    public const string Address = "options_menu";

    private const float Width = 1240;
    private const float Height = 960;
    private const float Padding = 72;
    private const float PanelTop = 312;
    private const float SizeGap = 20;
    private const float MarkSize = 48;
    private const int ResolutionTab = 2;

    private static readonly Vector2 SizeOfEntry = new((Width - (2 * Padding) - SizeGap) / 2, 96);

    public static Node Build()
    {
        var tabs = new Tabs("Tabs", Width - (2 * Padding), "options_sound", "options_picture", "options_window") { Anchors = Anchors.Top, At = new(0, -164) };
        var (sound, picture, window) = (new UiNode("Sound"), new UiNode("Picture"), new UiNode("Window"));
        var confirmation = BuildConfirmation();
        var popup = new Popup("Options", new(Width, Height))
        {
            Active = false,
            CloseButton = new RoundButton("Close", Icon.Close, RoundButton.CloseSize) { Sound = "" },
            Panel =
            {
                Fill = Palette.Cream,
                Children =
                {
                    new Text("Title", TypeSize.PanelTitle) { Key = "options_title", Anchors = Anchors.Top, At = new(0, -48) },
                    tabs,
                    sound.Inset(Padding, PanelTop, Padding, Padding),
                    picture.Inset(Padding, PanelTop, Padding, Padding),
                    window.Inset(Padding, PanelTop, Padding, Padding),
                },
            },
        };
        var (audio, quality, resolution) = (BuildAudio(sound), BuildImageQuality(picture), BuildResolution(window, confirmation));

        // They work while the menu is closed too, so they don't stand on what is switched off then.
        return new Node("Options menu", audio, quality, resolution, new OptionsMenuController
        {
            AnalyticService = GlobalContext.Need<AnalyticService>(),
            Background = popup,
            AudioPanelController = audio,
            ImageQualityPanelController = quality,
            ResolutionPanelController = resolution,
            TabControllers =
            [
                sound.Add(new TabController { Button = tabs[0], Panel = sound }),
                picture.Add(new TabController { Button = tabs[1], Panel = picture }),
                window.Add(new TabController { Button = tabs[ResolutionTab], Panel = window }),
            ],
            HideResolutionTab = () => tabs.Hide(ResolutionTab),
        })
        {
            Children = { popup, confirmation.Popup },
        };
    }

    private static AudioPanelController BuildAudio(UiNode panel)
    {
        var (music, effects) = (BuildVolume("Music", "options_music"), BuildVolume("Effects", "options_effects"));
        panel.Add(new Column { Spacing = 32, Align = Anchors.Centre });
        panel.Children.Add(music.Node);
        panel.Children.Add(effects.Node);
        return new AudioPanelController { AudioPlayer = GlobalContext.Need<IAudioPlayer>(), BgmSliderController = music, SfxSliderController = effects };
    }

    private static AudioSliderController BuildVolume(string name, string key)
    {
        var heard = new PictureBox("Heard", "emoji_speaker-high-volume") { Size = new(70) };
        var muted = new PictureBox("Muted", "emoji_muted-speaker") { Active = false, Size = new(70) };
        var mute = new RoundButton("Mute") { Anchors = Anchors.Left, Sound = "", Face = { Children = { heard, muted } } };
        var slider = new SliderBar("Volume", 760) { Anchors = Anchors.BottomLeft, At = new(150, 0) };
        var percentage = new Text("Percentage", TypeSize.TicketsOnCard) { Anchors = Anchors.BottomRight, At = new(0, 22), Size = new(160, 60), Align = TextAlign.Right };
        var row = new AudioSliderController
        {
            MuteButton = mute.Button,
            DefaultButtonImage = heard,
            MutedButtonImage = muted,
            Slider = slider,
            PercentageText = percentage.Label,
        };
        _ = new UiNode(name, row)
        {
            Size = new(Width - (2 * Padding), 176),
            Children =
            {
                mute,
                new Text("Title", TypeSize.TicketsOnCard) { Key = key, Align = TextAlign.Left, Anchors = Anchors.TopLeft, At = new(192, 0), Size = new(700, 64) },
                slider,
                percentage,
            },
        };
        return row;
    }

    private static ImageQualityPanelController BuildImageQuality(UiNode panel)
    {
        // Each label stands below one of the handle's two places.
        const float FromMiddle = 240;
        var slider = new SliderBar("Quality", 560) { Anchors = Anchors.Top, At = new(0, -96), Slider = { WholeSteps = true } };
        var apply = ApplyButton();
        panel.Children.Add(new Text("Help", TypeSize.Help) { Key = "options_picture_help", IsForReading = true, Colour = Palette.SoftInk, Anchors = Anchors.Top, At = new(0, -8), Size = new(1000, 60) });
        panel.Children.Add(slider);
        panel.Children.Add(new Text("30", TypeSize.SmallestWord) { Key = "options_picture_30", Anchors = Anchors.Top, At = new(-FromMiddle, -210), Size = new(460, 56) });
        panel.Children.Add(new Text("60", TypeSize.SmallestWord) { Key = "options_picture_60", Anchors = Anchors.Top, At = new(FromMiddle, -210), Size = new(460, 56) });
        panel.Children.Add(apply);
        return new ImageQualityPanelController { Slider = slider.Slider, ApplyButton = apply };
    }

    private static ResolutionPanelController BuildResolution(UiNode panel, ResolutionConfirmationPopup confirmation)
    {
        var sizes = new UiNode("Resolutions", new Grid { CellSize = SizeOfEntry, Spacing = new(SizeGap, 12) });
        var apply = ApplyButton();
        panel.Children.Add(sizes.Inset(0, 0, 0, 148));
        panel.Children.Add(apply);
        return new ResolutionPanelController
        {
            ResolutionButtonBlueprint = BuildResolutionButton,
            ViewportContent = sizes,
            ApplyButton = apply.Button,
            ConfirmationPopup = confirmation,
            LocalizedFullScreenString = "options_full_screen",
        };
    }

    private static ResolutionButton BuildResolutionButton()
    {
        var text = new Text("Text", TypeSize.TicketsOnCard) { Align = TextAlign.Left };
        var unselected = new UiNode("Unselected", new Plate { Radius = Plate.Pill, Fill = Palette.Field, BorderWidth = 5 }) { Anchors = Anchors.Left, At = new(36, 0), Size = new(MarkSize) };
        var selected = new Badge("Selected", Icon.Check, Tone.Go, MarkSize) { Anchors = Anchors.Left, At = new(36, 0) };
        var card = new CardButton("Resolution", SizeOfEntry) { Face = { Children = { unselected, selected, text.Inset(120, 0, 32, 0) } } };
        return card.Add(new ResolutionButton
        {
            Button = card.Button,
            ResolutionText = text,
            UnselectedIndicator = unselected,
            SelectedIndicator = selected,
        });
    }

    private static ResolutionConfirmationPopup BuildConfirmation()
    {
        var keep = new PillButton("Keep", 420) { Key = "options_keep_size", Anchors = Anchors.Bottom, At = new(230, 48) };
        var back = new PillButton("Back", 420) { Key = "options_size_back", Tone = Tone.Quiet, Anchors = Anchors.Bottom, At = new(-230, 48), Sound = UiSounds.Back };
        var message = new Text("Message", TypeSize.SmallestWord) { IsForReading = true, Colour = Palette.SoftInk, Anchors = Anchors.Top, At = new(0, -180), Size = new(860, 60) };
        var popup = new Popup("Confirmation", new(1000, 460))
        {
            Active = false,
            Panel =
            {
                Fill = Palette.Cream,
                Children =
                {
                    new Text("Title", TypeSize.PanelTitle) { Key = "options_keep_size_title", Anchors = Anchors.Top, At = new(0, -72) },
                    message,
                    back,
                    keep,
                },
            },
        };
        popup.Need<Canvas>().Order = 1;
        return popup.Add(new ResolutionConfirmationPopup
        {
            Popup = popup,
            ConfirmButton = keep.Button,
            RevertButton = back.Button,
            RevertingMessageText = message.Label,
            RevertingMessageLocalizedString = "options_size_goes_back",
        });
    }

    private static PillButton ApplyButton() => new("Apply") { Key = "options_apply", Anchors = Anchors.Bottom };
}
