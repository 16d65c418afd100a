using ContentPack.Drawings;
using SkiaSharp;

namespace ContentPack.Games.Books;

/// <summary>What is printed on the boards of a book.</summary>
public static class CoverPrint
{
    private const float LargestSize = 118;
    private const float Margin = 56;

    private static readonly SKColor Ink = SKColor.Parse("#2B2F5E");
    private static readonly SKColor Cream = SKColor.Parse("#FFF6E6");
    private static readonly SKColor Sky = SKColor.Parse("#BDE7FB");

    /// <summary>On a label above the picture, in one line or two.</summary>
    public static void DrawTitle(SKCanvas canvas, string title, SKTypeface typeface)
    {
        using var font = new SKFont(typeface, LargestSize) { Subpixel = true };
        var width = SpreadPicture.PageWidth - (2 * Margin) - 60;
        string[] lines;
        while ((lines = Wrap(title, font, width)).Length > 2 || lines.Any(line => font.MeasureText(line) > width))
        {
            font.Size -= 4;
        }

        var height = font.Size * 1.12f;
        var label = SKRect.Create(Margin, 48, SpreadPicture.PageWidth - (2 * Margin), (lines.Length * height) + 46);
        using var paint = new SKPaint { Color = Cream, IsAntialias = true };
        canvas.DrawRoundRect(label, 44, 44, paint);
        paint.Color = Ink;
        for (var i = 0; i < lines.Length; i++)
        {
            canvas.DrawText(lines[i], SpreadPicture.PageWidth / 2f, label.Top + 22 + (height * i) + (font.Size * 0.86f), SKTextAlign.Center, font, paint);
        }
    }

    public static byte[] DrawBack(string emoji, SKTypeface typeface) => Raster.Draw(SpreadPicture.PageWidth, SpreadPicture.PageHeight, canvas =>
    {
        canvas.Clear(SKColor.Parse("#7C66EA"));
        using var paint = new SKPaint { Color = SKColor.Parse("#9A88F2"), IsAntialias = true };
        for (var i = 0; i < 40; i++)
        {
            canvas.DrawCircle((i % 5 * 170) + (i / 5 % 2 * 85) + 20, (i / 5 * 140) + 40, 16, paint);
        }

        paint.Color = Sky;
        canvas.DrawCircle(SpreadPicture.PageWidth / 2f, 430, 190, paint);
        using (var picture = Raster.Read(emoji))
        {
            canvas.Save();
            canvas.Translate((SpreadPicture.PageWidth / 2f) - 130, 300);
            canvas.Scale(260 / picture.CullRect.Width);
            canvas.DrawPicture(picture);
            canvas.Restore();
        }

        paint.Color = Cream;
        using var font = new SKFont(typeface, 84);
        canvas.DrawText("The end", SpreadPicture.PageWidth / 2f, 760, SKTextAlign.Center, font, paint);
    }, isOpaque: true);

    private static string[] Wrap(string text, SKFont font, float width)
    {
        var lines = new List<string>();
        foreach (var word in text.Split(' '))
        {
            if (lines.Count > 0 && font.MeasureText($"{lines[^1]} {word}") <= width)
            {
                lines[^1] += $" {word}";
            }
            else
            {
                lines.Add(word);
            }
        }

        return [.. lines];
    }
}
