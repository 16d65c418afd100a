namespace App.CoreServices.Config;

public interface IConfigLoadStrategy<TConfig>
{
    Task<TConfig> LoadAsync();
}
