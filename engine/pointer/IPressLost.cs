namespace Zerin.Engine;

/// <summary>Hears that a press will not become a click, because the finger drags something else by now.</summary>
internal interface IPressLost
{
    void OnPressLost();
}
