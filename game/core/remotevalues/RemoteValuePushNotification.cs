/*
 * Reports an experiment that is not over; it registers nothing, and its value is the text "False".
 */
using Zerin.RemoteSettings;

namespace App.RemoteValues;

public class RemoteValuePushNotification : IRemoteValueDefiner
{
    public bool PushNotification => false;

    public virtual void RegisterRemoteValues() { }

    public virtual string ExperimentName() => "PushNotification";

    public virtual string ExperimentValue() => PushNotification.ToString();

    public virtual bool Removed() => false;
}
