using System.Globalization;
using System.Numerics;
using App.Account.Children;
using App.Audio;
using App.Loading;
using App.UI.Buttons;
using App.UI.Kit;
using Zerin.Engine;
using Zerin.Navigation;

namespace App.UI.Scripts;

/// <summary>The child's name and tickets, and the way to where they are spent.</summary>
public sealed class TicketReadout : Component
{
    private const string TicketTownScene = "TicketTownMap";

    // A long name gets a little smaller, and then shorter: it has to be read.
    private const float MostShrinking = TypeSize.ChildName / 36f;

    private readonly FlowGuard _departure = new();
    private int _tickets;

    public required Navigator Navigator { get; init; }

    public required ILoadingScreen LoadingScreen { get; init; }

    public required IAudioPlayer AudioPlayer { get; init; }

    public required Label NameLabel { get; init; }

    /// <summary>Shows the child.</summary>
    public required Portrait Picture { get; init; }
    public required Label TicketLabel { get; init; }
    public required Button TicketTownButton { get; init; }
    public required Node TicketIcon { get; init; }

    public string Name
    {
        set
        {
            NameLabel.Text = value;
            for (var length = value.Length - 1; length > 0 && NameLabel.Measure().X > NameLabel.MaxWidth * MostShrinking; length--)
            {
                NameLabel.Text = $"{value[..length].TrimEnd()}…";
            }
        }
    }

    public int AmountOfTickets
    {
        get => _tickets;
        set
        {
            _tickets = value;
            TicketLabel.Text = value.ToString(CultureInfo.InvariantCulture);
        }
    }

    /// <summary>Never shown in a build that has no town.</summary>
    public bool ShowTicketTownButton
    {
        set => TicketTownButton.Node.Active = value && Scene.Exists(TicketTownScene);
    }

    public Vector3 TicketTownPos => TicketIcon.Position;

    /// <summary>Shows that something has come.</summary>
    public void Add(int tickets)
    {
        AmountOfTickets += tickets;
        TicketIcon.Scale = Vector2.One;
        TicketIcon.Punch(new(0.25f), 0.3f, vibrato: 4);
    }

    protected override void OnCreate() => ShowTicketTownButton = true;

    protected override void OnEnable() => TicketTownButton.Clicked += GoToTicketTown;

    protected override void OnDisable() => TicketTownButton.Clicked -= GoToTicketTown;

    private void GoToTicketTown() => Loop.Forget(_departure.Run(async () =>
    {
        AudioPlayer.FadeOutBgm(1);
        await LoadingScreen.ShowFull(LoadingScreenType.CLOUDS).WaitAsync(Token);
        Navigator.PushNamed(TicketTownScene);
    }));
}
