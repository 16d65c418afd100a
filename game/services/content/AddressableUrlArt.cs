/*
 * Gives the art catalog a set of CatalogUrl values of its own.
 */
using App.Services.Content;

namespace Zerin.AssetManagement;

/// <summary>Colouring pages.</summary>
public sealed class AddressableUrlArt : CatalogUrl<AddressableUrlArt>
{
    private AddressableUrlArt() { }
}
