/*
 * A type of its own for the runner's constructor, with the common system calls only.
 */
namespace Zerin.BookPlayer.V3.Interfaces;

public interface IECSBookPlayerAudioController : IECSSystem;
