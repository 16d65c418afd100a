using Zerin.ApiServices.V1.Interfaces;

namespace Zerin.ApiServices.V1.Core;

public sealed record ResourceEnumerateArgs(string Platform = "default_platform", string Environment = "dev") : IResourceEnumerateArgs;
