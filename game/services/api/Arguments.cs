namespace Kivo.Api;

public static class Arguments
{
    /// <summary>The body of a request without fields. The services want a byte, and this is the one they know.</summary>
    public static byte[] Empty => [0x80];
}
