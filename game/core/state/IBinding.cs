/*
 * Adds the typed value; being covariant, it can be read as a base type.
 */
namespace Zerin.State;

public interface IBinding<out T> : IBindingBase
{
    T Value { get; }
}
