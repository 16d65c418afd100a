using Kivo.Server.Learning;

namespace Kivo.Server.Pets;

/// <summary>The kinds of pets and all prices, as the content pack has them.</summary>
internal sealed record PetPark(PsPet.InteractionCosts Care, IReadOnlyList<PetPark.Kind> Kinds)
{
    private const string File = "pets.json";

    /// <summary>A pack without pets has none to offer.</summary>
    public static PetPark Read(string? folder) => folder is null || !System.IO.File.Exists(Path.Combine(folder, File))
        ? new(new PsPet.InteractionCosts(), [])
        : PackReader.Read(folder, File, static entry => new PetPark(
            entry.Part("care", static care => new PsPet.InteractionCosts
            {
                FoodStatus = care.Number("food"),
                WaterStatus = care.Number("water"),
                PlayStatus = care.Number("play"),
                CleanStatus = care.Number("wash"),
            }) ?? new PsPet.InteractionCosts(),
            entry.List("kinds", static kind => new Kind(kind.Text("label"), kind.Number("cost"), kind.Texts("colors"), kind.Flag("first")))));

    public int CostOf(PsPet.InteractionType care) => care switch
    {
        PsPet.InteractionType.FoodStatus => Care.FoodStatus,
        PsPet.InteractionType.WaterStatus => Care.WaterStatus,
        PsPet.InteractionType.PlayStatus => Care.PlayStatus,
        PsPet.InteractionType.CleanStatus => Care.CleanStatus,
        _ => throw new Rpc.Refusal(400, "There is no such care."),
    };

    /// <param name="IsFirst">Offered on the first visit.</param>
    public sealed record Kind(string Label, int Cost, IReadOnlyList<string> Colors, bool IsFirst)
    {
        public string Id => $"pet-{Label}";
    }
}
