using Kivo.Rules;

namespace Kivo.Server.Learning;

/// <summary>One path of the learning-path service.</summary>
internal sealed record Level(int Number, string Id, string Title, IReadOnlyList<PackFile.Unit> Units);
