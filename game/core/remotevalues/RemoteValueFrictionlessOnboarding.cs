/*
 * Reports an experiment that is over: it registers nothing, and its value is the text "False",
 * made from a constant property.
 */
using Zerin.RemoteSettings;

namespace App.RemoteValues;

public class RemoteValueFrictionlessOnboarding : IRemoteValueDefiner
{
    public bool FrictionlessOnboarding => false;

    public virtual void RegisterRemoteValues() { }

    public virtual string ExperimentName() => "FrictionlessOnboarding";

    public virtual string ExperimentValue() => FrictionlessOnboarding.ToString();

    public virtual bool Removed() => true;
}
