namespace App.Services.Identity;

/// <summary>The answers that end a session. Any other failure says nothing about who plays here.</summary>
public static class SessionRefusals
{
    private static readonly int[] Codes = [117121, 117122, 117408, 123110, 123502, 123519];

    /// <summary>The service doesn't know the session, or the account behind it.</summary>
    public static bool EndSession(int errorCode) => Codes.Contains(errorCode);
}
