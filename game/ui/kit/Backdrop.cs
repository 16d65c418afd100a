using Zerin.Engine;

namespace App.UI.Kit;

/// <summary>
/// Everything behind a popup, dimmed and out of focus. It keeps the picture of the moment in which it appears. Between two
/// popups that follow each other the scene stays dim.
/// </summary>
public sealed class Backdrop : UiNode
{
    private const float Blur = 8;
    private const int StepsBetweenPopups = 3;

    public Backdrop() : base("Backdrop")
    {
        Anchors = Anchors.Fill;
        var (group, picture) = (new CanvasGroup { Alpha = 0 }, new Image { KeepsAspect = false });
        Add(group);
        Add(picture);
        Button = Add(new Button());
        Add(new Focus { Group = group, Picture = picture, Button = Button });
        Children.Add(new UiNode("Dim", new Plate { Radius = 0, Fill = Palette.Dim }) { Anchors = Anchors.Fill });
    }

    /// <summary>A tap beside the popup.</summary>
    public Button Button { get; }

    public Tween FadeOut() => this.Need<CanvasGroup>().FadeTo(0, Motion.DimSeconds);

    private sealed class Focus : Component
    {
        private Texture? _scene;
        private double _shownAt;

        public required CanvasGroup Group { get; init; }
        public required Image Picture { get; init; }
        public required Button Button { get; init; }

        protected override void OnEnable()
        {
            var before = Game.Current.Single<Gone>();
            Group.Alpha = Time.StepCount - before.Step <= StepsBetweenPopups ? before.Alpha : 0;
            _scene = Snapshot.TakeBlurred(Blur);
            Picture.Texture = _scene;
            Group.FadeTo(1, Motion.DimSeconds);
            _shownAt = Time.Now;
            Button.Interactable = false;
        }

        protected override void OnUpdate() => Button.Interactable = Time.Now - _shownAt >= Motion.SecondTapSeconds;

        protected override void OnDisable()
        {
            var gone = Game.Current.Single<Gone>();
            (gone.Step, gone.Alpha) = (Time.StepCount, Group.Alpha);
            Picture.Texture = null;
            _scene?.Dispose();
        }
    }

    /// <summary>How dim the scene was when the last popup went.</summary>
    private sealed class Gone
    {
        public long Step { get; set; } = long.MinValue / 2;

        public float Alpha { get; set; }
    }
}
