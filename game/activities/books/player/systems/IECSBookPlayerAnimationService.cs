/*
 * Adds nothing to IECSSystem, but lets the runner's constructor ask for this system by type.
 */
namespace Zerin.BookPlayer.V3.Interfaces;

public interface IECSBookPlayerAnimationService : IECSSystem;
