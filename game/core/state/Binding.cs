namespace Zerin.State;

/// <summary>What a context holds for one type.</summary>
public class Binding<T>(Context ctx, T value) : IBinding<T>
{
    public virtual T Value { get; } = value;

    public virtual Context Context { get; } = ctx;

    public virtual object? RawValue { get; } = value;
}
