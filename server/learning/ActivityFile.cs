using System.Text.Json;

namespace Kivo.Server.Learning;

/// <summary>activities/NUMBER.json as it stands.</summary>
internal sealed record ActivityFile(
    string Type,
    JsonElement Content,
    string Title = "",
    string Subtype = "",
    bool Microphone = false,
    int Version = 1);
