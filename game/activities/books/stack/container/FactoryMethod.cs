using Zerin.TorvikIoc.Core.V1.Interfaces;

namespace Zerin.TorvikIoc.Core.V1;

public delegate T FactoryMethod<out T>(IResolveContext injectionContext);
