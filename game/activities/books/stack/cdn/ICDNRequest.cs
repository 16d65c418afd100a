namespace Zerin.CDNServices.V1.Interfaces;

/// <summary>One piece of content, by the manifest that knows it and its key there.</summary>
public interface ICDNRequest
{
    string Path { get; }

    string Key { get; }

    /// <summary>What stands for words in braces in the file's path, before those that hold for all requests.</summary>
    IReadOnlyDictionary<string, string>? Variables { get; }
}
