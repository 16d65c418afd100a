using System.Numerics;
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
    public void What_is_painted_between_two_pictures_is_seen_in_the_next()
    {
        const int Side = 100;
        var pixels = new byte[Side * Side * 4];
        using var texture = Texture.Blank(Side, Side);
        using var stage = new Stage(1920, 1080, new Node("Picture", new SpriteRenderer { Sprite = Sprite.Create(texture) }));
        Vector2[] places = [new(911, 491), new(960, 540), new(1009, 589)];
        Assert.Equal(["000000", "000000", "000000"], stage.Colours(places));
        Paint(new(0, 0, 10, 10), red: 255);
        Paint(new(90, 90, 10, 10), red: 128);
        Assert.Equal(["FF0000", "000000", "800000"], stage.Colours(places));
        Paint(new(45, 45, 10, 10), red: 64);
        Assert.Equal(["FF0000", "400000", "800000"], stage.Colours(places));

        void Paint(Rect part, byte red)
        {
            for (var i = 0; i < pixels.Length; i += 4)
            {
                if (part.Contains(new(i / 4 % Side, i / 4 / Side)))
                {
                    (pixels[i], pixels[i + 3]) = (red, 255);
                }
            }

            texture.WritePixels(pixels, part);
        }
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
