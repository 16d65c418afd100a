using App.Pets.Engine;
using App.UI.Kit;
using Zerin.Engine;

namespace App.ZivOzaz.Scripts.Engine.AdoptionCenter;

/// <summary>What the adoption centre is made of.</summary>
public sealed class ZivOzazAdoptionCanvas : Component
{
    public required Image PetZeroIndex { get; init; }

    public required Image PetOneIndex { get; init; }

    /// <summary>Shows the pet that would be adopted.</summary>
    public required Image PetTwoIndex { get; init; }

    public required Image PetThreeIndex { get; init; }

    public required Image PetFourIndex { get; init; }

    /// <summary>The price of that pet.</summary>
    public required TicketCounter Ticket { get; init; }

    public required InputBox NameInput { get; init; }

    public required Node BackToZivOzaz { get; init; }

    public required TicketCounter TicketCounter { get; init; }

    public required Node HeaderTextFtue { get; init; }

    public required Node HeaderTextStandard { get; init; }

    /// <summary>Takes the place of the other two while a name is missing.</summary>
    public required Node HeaderTextName { get; init; }

    public required Node TopTicketContainer { get; init; }

    public required Popup PopupContainer { get; init; }

    public required RoundButton PopupCancelButton { get; init; }

    public required RoundButton PopupConfirmButton { get; init; }

    public required Image PopupPetImage { get; init; }

    /// <summary>In the popup.</summary>
    public required TicketRow Price { get; init; }

    public required Image EditNameImage { get; init; }

    public required Node CenterTicketContainer { get; init; }

    public required RoundButton SelectPetButton { get; init; }

    public required RoundButton BackToZivOzazButton { get; init; }

    public required RoundButton NavigationBackButton { get; init; }

    public required RoundButton LeftButton { get; init; }

    public required RoundButton RightButton { get; init; }
}
