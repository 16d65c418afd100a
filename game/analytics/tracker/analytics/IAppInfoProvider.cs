namespace Tevra.Runtime.Analytics;

public interface IAppInfoProvider
{
    string GetPackageName();

    string GetVersionName();
}
