using Newtonsoft.Json;
using Zerin.Engine;

namespace App.SaveLoad;

/// <summary>Keeps one object a key in the folder of the player's data.</summary>
public class PersistantDataService
{
    public void SaveData<T>(T obj, string fileKey) =>
        Folders.Current.Persistent.WriteText(FileOf(fileKey), JsonConvert.SerializeObject(obj));

    /// <summary>Null when nothing was saved under the key.</summary>
    public T? LoadData<T>(string fileKey) => Folders.Current.Persistent.ReadText(FileOf(fileKey)) is { } text
        ? JsonConvert.DeserializeObject<T>(text)
        : default;

    private static string FileOf(string fileKey) => fileKey.AsSpan().ContainsAny('/', '\\')
        ? throw new ArgumentException($"The key '{fileKey}' must not name a folder.", nameof(fileKey))
        : $"{fileKey}.tov";
}
