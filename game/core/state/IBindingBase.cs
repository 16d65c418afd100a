/*
 * Lets Context keep bindings of different types in one dictionary.
 */
namespace Zerin.State;

public interface IBindingBase
{
    Context Context { get; }

    object? RawValue { get; }
}
