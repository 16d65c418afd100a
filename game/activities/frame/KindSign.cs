using App.UI.Kit;
using Zerin.Engine;

namespace App.Activities.Frame;

/// <summary>On the corner of a card: a hand for the moles, a microphone for speaking. Two games may have the same picture.</summary>
public sealed class KindSign : UiNode
{
    private readonly Image _icon = new() { TakesPointer = false };
    private string _activityType = "";

    public KindSign(float diameter) : base("Kind", new Plate { Radius = Plate.Pill, Fill = Palette.Paper, Shadow = Shadow.Card, TakesPointer = false })
    {
        (Size, Anchors, At) = (new(diameter), Anchors.TopLeft, new(-4, 4));
        Children.Add(new UiNode("Icon", _icon) { Size = new(diameter * 0.68f) });
    }

    /// <summary>Empty until the icon has come. Only what is asked for last is shown.</summary>
    public async Task Show(string activityType, KindIcons icons)
    {
        (_activityType, _icon.Texture) = (activityType, null);
        var icon = await icons.Of(activityType);
        if (_icon.IsAlive && _activityType == activityType)
        {
            _icon.Texture = icon;
        }
    }
}
