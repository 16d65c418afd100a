using System.Globalization;

/// <summary>Stands beside all namespaces, as texts of books are read everywhere.</summary>
public static class BookExtensions
{
    public static int ToInt32(this string? str, int defaultValue) =>
        string.IsNullOrEmpty(str) ? defaultValue : int.Parse(str, CultureInfo.InvariantCulture);
}
