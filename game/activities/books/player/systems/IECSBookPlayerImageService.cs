namespace Zerin.BookPlayer.V3.Interfaces;

public interface IECSBookPlayerImageService : IECSSystem
{
    /// <param name="update">False has it look once which pictures are needed.</param>
    void ResetUpdateLoop(bool update);
}
