namespace App.UI.Landscape;

/// <summary>What grows on the hills. Each world colours them its own way.</summary>
public enum PlantKind
{
    RoundTree,
    Bush,
    Fir,
    Palm,
    Baobab,
    FlatTree,
    Cypress,
    Cactus,
    Rock,
    Branches,
    Fan,
    Kelp,
    Brain,
}
