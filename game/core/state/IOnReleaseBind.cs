namespace Zerin.State;

/// <summary>Wants to know, one step later, that its binding was released. This is where a service tidies up.</summary>
public interface IOnReleaseBind
{
    void OnReleaseBind(Context context);
}
