namespace Zerin.TorvikIoc.Core.V1;

public delegate void LogHandler(string format, params object?[] args);
