namespace App.Core.Startup;

/// <summary>Makes the game find the scenes of a folder without a list of them, and without looking through all types at its start.</summary>
[AttributeUsage(AttributeTargets.Assembly, AllowMultiple = true)]
internal sealed class ScenesAttribute<T> : ScenesAttribute
    where T : IScenes
{
    protected override void Register() => T.Register();
}

[AttributeUsage(AttributeTargets.Assembly, AllowMultiple = true)]
internal abstract class ScenesAttribute : Attribute
{
    public static void RegisterAll()
    {
        foreach (var scenes in GetCustomAttributes(typeof(ScenesAttribute).Assembly, typeof(ScenesAttribute)).Cast<ScenesAttribute>())
        {
            scenes.Register();
        }
    }

    protected abstract void Register();
}
