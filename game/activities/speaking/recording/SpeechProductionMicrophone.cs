using App.SpeechProduction.Scripts.Game;
using App.UI.Kit;
using Kivo.Rules;
using Zerin.Engine;

namespace App.SpeechActivities;

/// <summary>
/// The microphone. A ring shows how long it listens, and rings around it swell with the voice, so that a child sees that it is
/// heard.
/// </summary>
internal sealed class SpeechProductionMicrophone : UiNode
{
    public const float Diameter = 230;

    private const float RingWidth = 16;
    private const float FullCircle = 360;
    private const float LevelsPerSecond = 9;
    private const int Dots = 3;

    private readonly SpriteRenderer _shader;
    private readonly UiNode _picture = new PictureBox("Microphone", OwnPictures.Microphone) { Size = new(Diameter * 0.52f) };
    private readonly UiNode _wave = new("Wave", new Row { Spacing = 12, Align = Anchors.Centre }) { Size = new(120, 30), Active = false };
    private readonly Waves _waves;

    public SpeechProductionMicrophone() : base("Speak")
    {
        Size = new(Diameter);
        _waves = new Waves([MakeHalo(1.28f, 0.5f), MakeHalo(1.14f, 0.8f)]);
        Button = Add(new Button());
        var disc = new UiNode("Disc", new Plate { Radius = Plate.Pill, Fill = Palette.Paper, Shadow = Shadow.Button, TakesPointer = false }) { Anchors = Anchors.Fill };
        _shader = new SpriteRenderer
        {
            TakesPointer = false,
            Sprite = Sprite.Draw(Diameter, Diameter, static pen => pen.Stroke(Outline.Circle(new(Diameter / 2), (Diameter - RingWidth) / 2 - 6), Palette.Coral, RingWidth)),
        };
        Children.Add(disc);
        Children.Add(new UiNode("Ring", _shader));
        Children.Add(_picture);
        Children.Add(_wave);
        for (var i = 0; i < Dots; i++)
        {
            _wave.Children.Add(new UiNode("Dot", new Plate { Radius = Plate.Pill, Fill = Palette.Brand, TakesPointer = false }, new Bounce { Delay = i * 0.15f }) { Size = new(28) });
        }

        Add(_waves);
        State = MicrophoneState.Idle;
    }

    public Button Button { get; }

    public MicrophoneState State
    {
        get;
        set
        {
            field = value;
            Tween.Kill(_shader);
            _picture.Active = value != MicrophoneState.Analyzing;
            _wave.Active = value == MicrophoneState.Analyzing;
            ShowArc(value == MicrophoneState.Analyzing ? 0 : FullCircle);
            _waves.Wanted = 0;
        }
    }

    /// <summary>Between 0 and 1.</summary>
    public void ShowLevel(float level) => _waves.Wanted = level;

    /// <summary>Lets the ring run out.</summary>
    public void StartMicAnimation(float seconds)
    {
        State = MicrophoneState.Recording;
        Tween.Value(_shader, "arc", static () => FullCircle, ShowArc, 0, seconds).Eased(Ease.Linear);
    }

    private void ShowArc(float degrees) => _shader.Material.SetFloat("_Arc2", degrees);

    private UiNode MakeHalo(float scale, float alpha)
    {
        var halo = new UiNode("Halo", new Plate { Radius = Plate.Pill, Fill = Palette.Coral.WithAlpha(0.35f * alpha), TakesPointer = false }) { Size = new(Diameter * scale), Scale = new(0.7f) };
        Children.Add(halo);
        return halo;
    }

    /// <summary>Follow the voice softly.</summary>
    private sealed class Waves(UiNode[] halos) : Component
    {
        private float _level;

        public float Wanted { get; set; }

        protected override void OnUpdate()
        {
            _level = Moves.Towards(_level, Wanted, LevelsPerSecond * Time.DeltaTime);
            foreach (var (i, halo) in halos.Index())
            {
                halo.Scale = new(0.7f + (_level * (0.75f - (0.15f * i))));
            }
        }
    }

    private sealed class Bounce : Component
    {
        public required float Delay { get; init; }

        protected override void OnEnable() => Node.ScaleTo(0.5f, 0.35f).After(Delay).Eased(Ease.SineInOut).Repeated(-1, backAndForth: true);

        protected override void OnDisable() => Tween.Kill(Node);
    }
}
