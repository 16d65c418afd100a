using App.Account.Children;
using Zerin.Engine;

namespace App.Onboarding.Scripts.ProfileList;

/// <summary>One child on the bench.</summary>
public sealed class ProfileButton : Component
{
    private UiNode Slot => (UiNode)Node;

    public void Init(string profileName, string profileUuid, ChildFace face, Action<string> onProfileSelect)
    {
        var card = ChildCard.Build(profileName, face);
        card.Clicked += () => onProfileSelect(profileUuid);
        Slot.Children.Add(card);
    }
}
