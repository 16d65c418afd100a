namespace Zerin.TorvikIoc.Core.V1.Interfaces;

/// <summary>What led to an object being made.</summary>
public interface IResolveContext;
