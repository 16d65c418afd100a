namespace Zerin.CacheServices.V1.Interfaces;

public delegate void LogExceptionDelegate(Exception exception);
