using System.Collections.Concurrent;
using System.Reflection;
using Xunit.v3;
using Zerin.Engine;

[assembly: Kivo.Tests.LeftBehind]

namespace Kivo.Tests;

/// <summary>
/// A test whose games keep what they loaded fails. Most games are closed while their test still runs, where a failure of
/// its own must not be hidden: those are judged after it.
/// </summary>
[AttributeUsage(AttributeTargets.Assembly)]
internal sealed class LeftBehindAttribute : BeforeAfterTestAttribute
{
    private static readonly ConcurrentDictionary<string, string> Kept = new();

    public static void Judge(GameReport report)
    {
        if (report.UnreleasedAssets.Count == 0)
        {
            return;
        }

        var kept = $"Never released: {string.Join(", ", report.UnreleasedAssets.Distinct())}";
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
