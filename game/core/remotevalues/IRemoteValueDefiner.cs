namespace Zerin.RemoteSettings;

/// <summary>A value that an experiment may set from outside.</summary>
public interface IRemoteValueDefiner
{
    void RegisterRemoteValues();

    string ExperimentName();

    string ExperimentValue();

    /// <summary>Whether the experiment is over.</summary>
    bool Removed();
}
