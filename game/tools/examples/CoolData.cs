using Zerin.State;

namespace App.Examples.StateExample;

public sealed class CoolData : State
{
    public string Readout { get; set; } = "";
}
