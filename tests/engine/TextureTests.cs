using System.Text;

namespace Zerin.Engine.Tests;

/// <summary>Pixels that the game reads and writes itself.</summary>
public class TextureTests
{
    private static readonly byte[] TwoRows = [200, 100, 50, 128, 1, 2, 3, 255, 9, 8, 7, 1, 0, 0, 0, 0];

    [Fact]
    public void Pixels_are_read_back_as_they_were_written_lowest_row_first()
    {
        using var texture = Texture.Blank(2, 2);
        texture.WritePixels(TwoRows);
        Assert.Equal(TwoRows, texture.ReadPixels());

        using var copy = Texture.Decode(texture.EncodePng());
        Assert.Equal(TwoRows, copy!.ReadPixels());
    }

    [Fact]
    public void A_drawing_in_text_becomes_a_texture()
    {
        const string Svg = """<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 2 2" width="2" height="2"><rect width="2" height="1" fill="#f00"/></svg>""";
        using var texture = Texture.Decode(Encoding.UTF8.GetBytes(Svg));
        Assert.Equal([0, 0, 0, 0, 0, 0, 0, 0, 255, 0, 0, 255, 255, 0, 0, 255], texture!.ReadPixels());
    }

    [Theory]
    [InlineData("")]
    [InlineData("no picture at all")]
    [InlineData("<svg xmlns='http://www.w3.org/2000/svg'><rect")]
    [InlineData("<html><body>Not found</body></html>")]
    public void Bytes_that_are_no_picture_give_none(string text) => Assert.Null(Texture.Decode(Encoding.UTF8.GetBytes(text)));
}
