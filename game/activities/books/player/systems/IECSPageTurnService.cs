/*
 * Has the common system calls only; the type tells it apart for the runner.
 */
namespace Zerin.BookPlayer.V3.Interfaces;

public interface IECSPageTurnService : IECSSystem;
