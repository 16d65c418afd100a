using Zerin.State;

namespace App.Examples.StateExample;

/// <summary>Counts, and tells its listeners.</summary>
public sealed class CoolModel : Model<CoolData>
{
    private int _amountPressed;

    public CoolModel() : base(new CoolData()) => State.Readout = GetText();

    public string Readout => State.Readout;

    public void PressIt()
    {
        _amountPressed++;
        State.Readout = GetText();
        NotifyListeners();
    }

    public string GetText() => _amountPressed == 0 ? "I have not been pressed yet" : $"I have been pressed {_amountPressed} times.";
}
