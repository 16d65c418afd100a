using System.Numerics;
using Zerin.Engine;

namespace App.UI.Kit;

/// <summary>
/// A panel before the dimmed and blurred scene. It pops in when it becomes active. Put its content on
/// <see cref="Panel"/>. What is typed doesn't reach the fields behind it.
/// </summary>
public sealed class Popup : UiNode
{
    private const int SecondTapMs = 250;

    private readonly Backdrop _backdrop = new();

    public Popup(string name, Vector2 size, string sortingLayer = Layers.Popup) : base(name)
    {
        Panel = new Panel("Panel", size) { Radius = Corner.Popup, Shadow = Shadow.Popup };
        Panel.Add(new CanvasGroup { Alpha = 0 });
        Panel.Add(new Entrance());
        Add(new Canvas { SortingLayer = sortingLayer });
        Children.Add(_backdrop);
        Children.Add(Panel);
    }

    /// <summary>For what listens to keys behind it.</summary>
    public static bool IsAnyOpen => Game.Current.Single<Crowd>().Count > 0;

    public Panel Panel { get; }

    /// <summary>A tap beside the panel.</summary>
    public Button Background => _backdrop.Button;

    /// <summary>A round button on the panel's corner. Null for popups that want an answer.</summary>
    public RoundButton? CloseButton
    {
        get;
        init
        {
            field = value;
            if (value is not null)
            {
                (value.Anchors, value.Pivot, value.At) = (Anchors.TopRight, new(0.5f, 0.5f), new(-22, -22));
                Panel.Children.Add(value);
            }
        }
    }

    /// <summary>A disc with an icon on the panel's upper edge.</summary>
    public Badge? Sign
    {
        init
        {
            if (value is not null)
            {
                (value.Anchors, value.Pivot) = (Anchors.Top, new(0.5f, 0.5f));
                Panel.Children.Add(value);
            }
        }
    }

    /// <summary>Pops out and is switched off then; it can be shown again.</summary>
    public async Task Hide(CancellationToken ct)
    {
        if (!Active)
        {
            return;
        }

        UiSounds.Play(UiSounds.ClosePopup);
        _backdrop.FadeOut();
        await Panel.PopOut().Ended.WaitAsync(ct);
        Active = false;
        Loop.Forget(CatchSecondTap());
    }

    /// <summary>Pops out and is gone then.</summary>
    public async Task Close(CancellationToken ct)
    {
        await Hide(ct);
        Destroy();
    }

    /// <summary>Who closes it with a double click doesn't mean what appears behind it.</summary>
    private async Task CatchSecondTap()
    {
        var cover = new UiNode("Second tap", new Canvas { SortingLayer = this.Need<Canvas>().SortingLayer })
        {
            Children = { new UiNode("Cover", new Touchable()) { Anchors = Anchors.Fill } },
        };
        cover.SetParent(null);
        await Loop.Delay(SecondTapMs, Application.RunToken);
        cover.Destroy();
    }

    private sealed class Entrance : Component
    {
        protected override void OnEnable()
        {
            Game.Current.Single<Crowd>().Count++;
            Keyboard.Field?.DropFocus();
            UiSounds.Play(UiSounds.OpenPopup);
            Node.PopIn();
        }

        protected override void OnDisable() => Game.Current.Single<Crowd>().Count--;
    }

    /// <summary>All popups that are open.</summary>
    private sealed class Crowd
    {
        public int Count { get; set; }
    }
}
