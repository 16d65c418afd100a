namespace Kivo.Api;

/// <summary>A text is not the JSON that was expected.</summary>
public class EngineJsonDeserializingException : Exception
{
    public EngineJsonDeserializingException() { }

    public EngineJsonDeserializingException(string message) : base(message) { }

    public EngineJsonDeserializingException(string message, Exception? inner) : base(message, inner) { }
}
