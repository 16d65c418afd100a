namespace Zerin.TorvikIoc.Core.V1;

public enum BindingType
{
    Singleton = 0,
    Transient = 1,
}
