namespace Kivo.Server.Progress;

internal sealed record EarnedPrize(string Transaction, bool CompletesUnit, bool CompletesLevel);
