using App.UI.Kit;
using App.Utilities;
using Zerin.Engine;

namespace App.ZivOzaz.Scripts.Engine.AdoptionCenter;

/// <summary>Headers, counters, the name and the popup of the adoption centre.</summary>
public sealed class ZivOzazAdoptionUI : Component
{
    private static readonly Colour ValidInputColor = Colour.Hex("#97D0FF");
    private static readonly Colour InvalidInputColor = Colour.Hex("#F8AAAA");

    private ZivOzazAudio? _audio;

    public event Action? OnPopupConfirm;

    public required ZivOzazAdoptionCanvas ZivOzazAdoptionCanvas { get; init; }

    public ZivOzazGui.PlayAudioDelegate? PlayVoice { get; set; }

    public void SetAudio(ZivOzazAudio audio) => _audio = audio;

    public void SetUiOptions(bool isFtue)
    {
        var canvas = ZivOzazAdoptionCanvas;
        (canvas.HeaderTextFtue.Active, canvas.HeaderTextName.Active) = (isFtue, false);
        canvas.HeaderTextStandard.Active = canvas.BackToZivOzaz.Active = canvas.TopTicketContainer.Active = canvas.CenterTicketContainer.Active = !isFtue;
    }

    /// <summary>What is read there is what is heard.</summary>
    public void AskForName()
    {
        var canvas = ZivOzazAdoptionCanvas;
        (canvas.HeaderTextFtue.Active, canvas.HeaderTextStandard.Active, canvas.HeaderTextName.Active) = (false, false, true);
    }

    public void ShowValidInputVisual() => ColourInput(ValidInputColor);

    public void ShowInvalidInput()
    {
        ColourInput(InvalidInputColor);
        ZivOzazAdoptionCanvas.NameInput.SayNo();
    }

    public void UpdateTicketAmount(int ticketsCount) => ZivOzazAdoptionCanvas.TicketCounter.Amount = ticketsCount;

    public void ClearPreviousNameInput() => ZivOzazAdoptionCanvas.NameInput.Field.Value = "";

    public void PopupConfirmEarnMoreTickets() => OnPopupConfirm?.Invoke();

    public void ClosePopup() => Loop.Forget(ZivOzazAdoptionCanvas.PopupContainer.Hide(Token));

    public void PlayCloseVoice() => PlayVoice?.Invoke(_audio?.Close);

    public void PlayEarnMoreTicketsVoice() => PlayVoice?.Invoke(_audio?.EarnTickets);

    protected override void OnStart()
    {
        var canvas = ZivOzazAdoptionCanvas;
        canvas.NameInput.Field.Changed += _ => ShowValidInputVisual();
        canvas.PopupContainer.Background.Clicked += ClosePopup;
        if (Platform.Current.IsDesktop)
        {
            ((RolloverButton)canvas.PopupCancelButton.Button).OnRollover += PlayCloseVoice;
            ((RolloverButton)canvas.PopupConfirmButton.Button).OnRollover += PlayEarnMoreTicketsVoice;
        }
        else
        {
            canvas.PopupCancelButton.Clicked += PlayCloseVoice;
            canvas.PopupConfirmButton.Clicked += PlayEarnMoreTicketsVoice;
        }

        canvas.PopupCancelButton.Clicked += ClosePopup;
        canvas.PopupConfirmButton.Clicked += PopupConfirmEarnMoreTickets;
    }

    protected override void OnDestroy() => OnPopupConfirm = null;

    private void ColourInput(Colour colour)
    {
        ZivOzazAdoptionCanvas.NameInput.Need<Plate>().Fill = Colour.Mix(colour, Colour.White, 0.55f);
        ZivOzazAdoptionCanvas.EditNameImage.Colour = colour == InvalidInputColor ? colour : Colour.White;
    }
}
