namespace ContentPack.Tests;

/// <summary>The tests that share the made pack. They run one after the other.</summary>
[CollectionDefinition(Name)]
public sealed class PackTests : ICollectionFixture<MadePack>
{
    public const string Name = "The made pack";
}
