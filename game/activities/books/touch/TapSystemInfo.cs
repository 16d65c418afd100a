/*
 * Carries the part of the book that a tap fell on.
 */
namespace Zerin.BookPlayer.V3.Interfaces;

public sealed record TapSystemInfo(Location Location);
