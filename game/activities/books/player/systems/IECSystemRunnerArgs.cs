/*
 * Hands over the complete order: keys left out are ended, new ones started.
 */
namespace Zerin.BookPlayer.V3.Interfaces;

public interface IECSystemRunnerArgs
{
    ECSSystemRunner.ECSystems[] SystemOrder { get; set; }
}
