namespace Kivo.Server;

/// <summary>Makes the service find a subsystem without a list of them, and without looking through all types at its start.</summary>
[AttributeUsage(AttributeTargets.Assembly, AllowMultiple = true)]
internal sealed class SubsystemAttribute<T> : SubsystemAttribute
    where T : ISubsystem, new()
{
    public override ISubsystem Make() => new T();
}

[AttributeUsage(AttributeTargets.Assembly, AllowMultiple = true)]
internal abstract class SubsystemAttribute : Attribute
{
    public static IEnumerable<ISubsystem> MakeAll() =>
        GetCustomAttributes(typeof(SubsystemAttribute).Assembly, typeof(SubsystemAttribute))
            .Cast<SubsystemAttribute>().Select(static subsystem => subsystem.Make());

    public abstract ISubsystem Make();
}
