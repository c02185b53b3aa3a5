using SkiaSharp;

namespace Kestrune.Client.Tests;

/// <summary>Pictures that are cut out of one sheet by its description.</summary>
public sealed class TexturePackerSkinTests
{
    /// <summary>Describes a sheet with a red picture, a blue one, and a green and white flag that lies on its side.</summary>
    private const string Layout = """
        <TextureAtlas imagePath="any.png" width="40" height="20">
          <SubTexture name="jars/red" x="0" y="0" width="20" height="10" />
          <SubTexture name="jars\blue" x="0" y="10" width="20" height="10" rotated="1" />
          <SubTexture name="flag" x="20" y="0" width="20" height="10" rotated="True" />
        </TextureAtlas>
        """;

    [Fact]
    public void Each_picture_is_cut_out_upright()
    {
        using var stage = new Headless();
        var layout = TextureAtlas.Parse(Layout);
        Assert.Equal(
            [("red", 10, false), ("blue", 0, false), ("flag", 10, true)],
            layout.subTextures.Select(picture => (picture.name, picture.y, picture.rotated))
        );
        using var skin = new TexturePackerSkin(layout, Sheet());
        skin.sprites.Clear();
        Assert.Equal([SKColors.Red, SKColors.Red], Ends(skin.sprites["red"]));
        Assert.Equal([SKColors.Blue, SKColors.Blue], Ends(skin.sprites["blue"]));
        Assert.Equal(new SKSize(10, 20), skin.sprites["flag"].Size);
        // When the picture is turned back, its right half becomes the upper one.
        Assert.Equal([SKColors.White, SKColors.Lime], Ends(skin.sprites["flag"]));
    }

    [Theory]
    [InlineData("width=\"20\" height=\"10\" rotated=\"1\"", "width=\"20\" height=\"11\"", typeof(InvalidDataException))]
    [InlineData("jars/red", "/", typeof(InvalidDataException))]
    [InlineData("x=\"20\"", "x=\"far\"", typeof(FormatException))]
    public void A_wrong_description_is_refused(string right, string wrong, Type error) =>
        Assert.Throws(error, () => TextureAtlas.Parse(Layout.Replace(right, wrong)));

    private static Sprite Sheet()
    {
        using var surface = SKSurface.Create(new SKImageInfo(40, 20));
        Fill(0, 0, 20, SKColors.Red);
        Fill(0, 10, 20, SKColors.Blue);
        Fill(20, 0, 10, SKColors.Lime);
        Fill(30, 0, 10, SKColors.White);
        return Sprite.From(surface.Snapshot());

        void Fill(int x, int y, int width, SKColor color)
        {
            using var paint = new SKPaint { Color = color };
            surface.Canvas.DrawRect(x, y, width, 10, paint);
        }
    }

    /// <summary>The picture's colours near its upper and lower edge.</summary>
    private static SKColor[] Ends(Sprite sprite)
    {
        var size = sprite.Size.ToSizeI();
        using var pixels = SKBitmap.FromImage(sprite.At(size));
        return [pixels.GetPixel(size.Width / 2, 2), pixels.GetPixel(size.Width / 2, size.Height - 3)];
    }
}
