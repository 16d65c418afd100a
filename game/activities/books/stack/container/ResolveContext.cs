using Zerin.TorvikIoc.Core.V1.Interfaces;

namespace Zerin.TorvikIoc.Core;

public sealed record ResolveContext(IContainer Container, Type BinderType, Type BoundType, IResolveContext? ParentContext) : IResolveContext;
