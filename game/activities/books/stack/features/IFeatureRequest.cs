namespace Zerin.FeatureServices.V1.Interfaces;

/// <summary>Something that one part asks for and another one does, without either knowing the other.</summary>
public interface IFeatureRequest;
