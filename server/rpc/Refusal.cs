namespace Kivo.Server.Rpc;

/// <summary>An answer of the service to a call it won't do. The game reads the code, so the numbers are fixed.</summary>
internal sealed class Refusal(int code, string message) : Exception(message)
{
    public int Code => code;

    public static Refusal Unreadable(string what) => new(400, $"{what} can't be read.");

    public static Refusal NotServed(string path) => new(404, $"{path} is not served.");

    public static Refusal TooMuch(string what) => new(429, $"{what} Try again later.");

    /// <summary>The disk is full, or takes no writing.</summary>
    public static Refusal CannotSave() => new(123507, "Nothing can be saved.");

    /// <summary>This and the next two are no business of the child: the game shows nothing.</summary>
    public static Refusal UnreadableRecording(string why) => new(118504, why);

    public static Refusal UnknownWords(string words) => new(119503, $"Nobody knows how this sounds: {words}.");

    public static Refusal CannotHear(string why) => new(119504, $"Nothing can be heard here. {why}");

    public static Refusal UnknownProfile() => new(117117, "This profile does not belong to the account.");

    public static Refusal UnknownSession() => new(123502, "This session is not valid.");

    public static Refusal AccountExists() => new(123508, "This account exists already.");

    public static Refusal UnknownLogin() => new(123522, "Name or password is wrong.");
}
