/*
 * Stages of a component: Refresh turns New into Created, EndLife sets Destroyed.
 */
namespace Zerin.Engine;

internal enum LifePhase
{
    New,
    Created,
    Destroyed,
}
