using Zerin.BookPlayer.V3.Interfaces;

namespace Zerin.BookPlayer.V3;

/// <summary>A whole new order of updates.</summary>
public sealed class ECSystemRunnerArgs : IECSystemRunnerArgs
{
    public required ECSSystemRunner.ECSystems[] SystemOrder { get; set; }
}
