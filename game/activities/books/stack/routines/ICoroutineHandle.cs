namespace Zerin.CoroutineServices.V1.Interfaces;

/// <summary>Stands for a routine that was started.</summary>
public interface ICoroutineHandle;
