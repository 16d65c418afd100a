namespace App.CoreServices.KivoAddressables;

/// <summary>The catalogs of this build. What is missing keeps its earlier place.</summary>
public sealed record CatalogData(
    CatalogResource? AddressableUrl = null,
    CatalogResource? AddressableUrlArt = null,
    CatalogResource? AddressableUrlPbn = null,
    CatalogResource? AddressableUrlPuzzle = null);
