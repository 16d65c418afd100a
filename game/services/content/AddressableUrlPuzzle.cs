/*
 * Gives the puzzle catalog a set of CatalogUrl values of its own.
 */
using App.Services.Content;

namespace Zerin.AssetManagement;

/// <summary>Puzzles.</summary>
public sealed class AddressableUrlPuzzle : CatalogUrl<AddressableUrlPuzzle>
{
    private AddressableUrlPuzzle() { }
}
