using System.Collections.Concurrent;
using Kivo.Server.Store;

namespace Kivo.Server.Pages;

/// <summary>
/// Lets the page for parents know whose it is. A session would do so too, but an address is seen by the browser and its
/// history; a key opens nothing but that page, and ends with the service.
/// </summary>
internal sealed class ParentKeys
{
    private readonly ConcurrentDictionary<string, string> _keys = new();

    public string KeyOf(string account) => _keys.GetOrAdd(account, static _ => Secrets.NewToken());

    public string? AccountOf(string key) => _keys.FirstOrDefault(pair => pair.Value == key).Key;
}
