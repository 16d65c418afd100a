namespace Zerin.Engine;

/// <summary>Something that sets sizes or places by rules of its own.</summary>
internal interface IFitted
{
    /// <summary>Changes nothing that is right already.</summary>
    void Fit();
}
