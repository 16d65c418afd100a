using BuildVariant.Scripts;

namespace App.Utilities;

public static class VersionInfo
{
    /// <summary>Every request that names a learning path carries it.</summary>
    public static int LearningPathVersion => BuildVariantSystem.Config.LearningPathVersion;
}
