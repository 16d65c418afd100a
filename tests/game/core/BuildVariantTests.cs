/*
 * Writes a settings text into the shipped folder of a simulated game and checks what the static
 * BuildVariantSystem reports of it. Read puts the file in place before it starts Init, so a test
 * must await Read before it looks at the static properties.
 */
using BuildVariant.Scripts;
using Zerin.Engine;

namespace Kivo.Tests.Core;

public sealed class BuildVariantTests : IDisposable
{
    private readonly GameDriver _game = new();

    public void Dispose() => _game.Dispose();

    [Theory]
    [InlineData("EN", "us", "Base", "en-us-base", "en-US", BuildVariantOption.Invalid)]
    [InlineData("vi", "VN", "Vorrel", "vi-vn-vorrel", "vi-VN", BuildVariantOption.ViVnVorrel)]
    public async Task A_build_knows_its_edition(
        string language, string region, string type, string variant, string locale, BuildVariantOption option)
    {
        // With two dollar signs only double braces take a value, and the single ones stay JSON.
        // Init has to pass over the key it doesn't know.
        await Read($$"""
            { "language_code": "{{language}}", "region_code": "{{region}}", "build_type": "{{type}}",
              "something_new": 1, "environment_config": { "production": {} } }

            """);

        Assert.Equal((variant, locale, option), (BuildVariantSystem.FullVariant, BuildVariantSystem.Locale, BuildVariantSystem.FullVariantOption));
        Assert.False(BuildVariantSystem.SupportsAdjust());
        Assert.Equal(Colour.White, BuildVariantSystem.WebviewTextColor);
    }

    [Fact]
    public async Task Settings_without_servers_are_refused_by_name()
    {
        var error = await Assert.ThrowsAsync<InvalidDataException>(() => Read("""{ "language_code": "en" }"""));

        Assert.Contains("build_variant_settings.json has no \"production\"", error.Message, StringComparison.Ordinal);
        // The refusal comes as a failed task, and the system must not count as initialized
        // afterwards.
        Assert.False(BuildVariantSystem.Initialized);
    }

    private static Task Read(string settings)
    {
        Folders.Current.Shipped.WriteText("BuildVariantSettings/build_variant_settings.json", settings);
        return BuildVariantSystem.Init();
    }
}
