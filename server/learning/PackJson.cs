using System.Text.Json.Serialization;

namespace Kivo.Server.Learning;

/// <summary>Readers made at build time: those made at run time would take most of the service's start.</summary>
[JsonSourceGenerationOptions(
    PropertyNamingPolicy = JsonKnownNamingPolicy.CamelCase,
    UnmappedMemberHandling = JsonUnmappedMemberHandling.Disallow,
    RespectNullableAnnotations = true,
    RespectRequiredConstructorParameters = true,
    ReadCommentHandling = System.Text.Json.JsonCommentHandling.Skip,
    AllowTrailingCommas = true)]
[JsonSerializable(typeof(PackFile))]
[JsonSerializable(typeof(ActivityFile))]
internal sealed partial class PackJson : JsonSerializerContext;
