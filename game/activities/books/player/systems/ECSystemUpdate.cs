/*
 * Shape of the events by which the orientation system adds or removes systems.
 */
namespace Zerin.BookPlayer.V3;

public delegate void ECSystemUpdate(ECSSystemUpdateEvent args);
