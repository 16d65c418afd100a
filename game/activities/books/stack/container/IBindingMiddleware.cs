namespace Zerin.TorvikIoc.Core.V1.Interfaces;

/// <summary>Answers for some types before their binding does.</summary>
public interface IBindingMiddleware
{
    /// <returns>Null for what it doesn't know how to make.</returns>
    object? Resolve(IBinding binding, object? target);
}
