using System.Collections.Concurrent;
using System.Reflection;
using Localization.Scripts;
using Xunit.v3;
using Zerin.Engine;

[assembly: Kivo.Tests.LeftBehind]

namespace Kivo.Tests;

/// <summary>
/// Whatever a test is about, it fails when its games keep what they loaded, or when a text was missing. Most games are closed
/// while their test still runs, where a failure of its own must not be hidden: those are judged after it.
/// </summary>
[AttributeUsage(AttributeTargets.Assembly)]
internal sealed class LeftBehindAttribute : BeforeAfterTestAttribute
{
    private static readonly ConcurrentDictionary<string, string> Kept = new();

    public static void Judge(GameReport report)
    {
        var faults = report.UnreleasedAssets.Select(static address => $"Never released: {address}.")
            .Concat(report.Errors.Select(static error => error.Text).Where(static text => text.StartsWith(LocalizedString.MissingText, StringComparison.Ordinal)));
        if (string.Join(' ', faults.Distinct()) is not { Length: > 0 } kept)
        {
            return;
        }

        if (TestContext.Current is { TestState: null, Test.UniqueID: var test })
        {
            Kept[test] = kept;
            return;
        }

        Assert.Fail(kept);
    }

    public override void After(MethodInfo methodUnderTest, IXunitTest test)
    {
        if (Kept.TryRemove(test.UniqueID, out var kept))
        {
            Assert.Fail(kept);
        }
    }
}
