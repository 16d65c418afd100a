namespace Kivo.Rules;

/// <summary>
/// The content of a kind of activity with rules of its own. The generated message class is partial: another part of it,
/// in this folder, implements this.
/// </summary>
public interface ICheckedContent
{
    /// <summary>Sentences that name the place in the content and what belongs there. The common rules are checked already.</summary>
    IEnumerable<string> FindOwnFaults();

    /// <summary>What no field for pictures, sounds or films names, such as the drawings of a place. Has to bear gaps in the content.</summary>
    IEnumerable<NamedAsset> FindOwnAssets() => [];
}
