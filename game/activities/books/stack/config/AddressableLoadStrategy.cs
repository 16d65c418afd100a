using Zerin.Engine;

namespace App.CoreServices.Config;

/// <summary>Loads a table of settings, such as the sounds of books, as the asset that it is. It stays in memory until the game ends.</summary>
public sealed class AddressableLoadStrategy<T>(IConfigKeyResolutionStrategy? keyResolutionStrategy = null) : IConfigLoadStrategy<T>
    where T : class
{
    private IConfigKeyResolutionStrategy _keyResolutionStrategy = keyResolutionStrategy ?? new PrefixedPackageKeyResolutionStrategy();

    public void SetKeyResolutionStrategy(IConfigKeyResolutionStrategy strategy) => _keyResolutionStrategy = strategy;

    public async Task<T> LoadAsync()
    {
        var handle = Assets.Load<T>(_keyResolutionStrategy.Resolve());
        if (await handle.Wait() is not { } table)
        {
            handle.Release();
            throw new InvalidOperationException("Addressable failed to load");
        }

        if (Game.Current.Single<Kept>().Addresses.Add(handle.Address))
        {
            Game.Current.Quitting += handle.Release;
        }
        else
        {
            handle.Release();
        }

        return table;
    }

    /// <summary>One load of each table is enough to keep it.</summary>
    private sealed class Kept
    {
        public HashSet<string> Addresses { get; } = [];
    }
}
