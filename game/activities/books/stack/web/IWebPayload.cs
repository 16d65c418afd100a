namespace Zerin.WebServices.V1.Interfaces;

/// <summary>What an answer may be read as by a type that is only known later.</summary>
public interface IWebPayload;
