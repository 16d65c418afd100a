namespace App.Activities.Books.Stack.Web;

/// <summary>An address as it is sent. As a mere text, a "%20" would be a space, and what follows it would be no part of the address in the log.</summary>
internal static class WebAddress
{
    public static string AsSent(this Uri? address) => address is { IsAbsoluteUri: true } ? address.AbsoluteUri : $"{address}";
}
