namespace Zerin.State;

/// <summary>Wants to know, one step later, that it was bound.</summary>
public interface IOnBind
{
    void OnBind(Context context);
}
