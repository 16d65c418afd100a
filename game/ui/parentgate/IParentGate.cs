namespace App.ParentGate;

/// <summary>A question that grown-ups answer easily and small children don't.</summary>
public interface IParentGate
{
    /// <summary>Calls back once: true for the right answer.</summary>
    void Present(Action<bool> callback);

    Task<bool> Present();
}
