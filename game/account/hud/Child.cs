using App.Account.Children;
using App.UI.Kit;
using Zerin.Engine;

namespace App.UI.Scripts;

/// <summary>One child in the list of the family.</summary>
public sealed class Child : Component
{
    private Action? _choose;

    public required CardButton Button { get; init; }

    public required Text Name { get; init; }

    public required Portrait Picture { get; init; }

    /// <summary>Marks who plays.</summary>
    public required Badge Status { get; init; }

    public void Init(string childName, string childUuid, ChildFace face, bool isCurrent, Action<string> onChildSelect)
    {
        (Name.Words, Picture.Face) = (childName, face);
        _choose = () => onChildSelect(childUuid);
        SetStatusView(isCurrent);
    }

    public void SetStatusView(bool isCurrent)
    {
        Button.Tone = isCurrent ? Tone.Sun : Tone.Quiet;
        Status.Active = isCurrent;
    }

    protected override void OnCreate() => Button.Clicked += Choose;

    protected override void OnDestroy() => Button.Clicked -= Choose;

    private void Choose() => _choose?.Invoke();
}
