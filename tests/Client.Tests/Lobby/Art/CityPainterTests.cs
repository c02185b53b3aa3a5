/*
 * Paints cities and table cards off screen and checks them by their data and by single pixels. One
 * test goes through all cities and their outlooks and collects the paintings on a sheet, which is
 * saved for people to look at. The other one renders a card locked and unlocked through At and
 * compares the colours at two places.
 */
using Kestrune.Client.Lobby.Art;
using Kestrune.Content;
using Kestrune.Stage.Tests;
using SkiaSharp;

namespace Kestrune.Client.Tests.Lobby.Art;

/// <summary>How cities and tables are painted. A picture of all cities is written beside the tests' output.</summary>
public sealed class CityPainterTests : IDisposable
{
    private readonly Pictures _pictures = new(ContentSource.Open(ContentFolder.Path));

    public void Dispose() => _pictures.Dispose();

    [Fact]
    public void Every_city_has_an_outlook_for_each_hour_and_finds_its_pictures()
    {
        // Each city takes a row of 148, below a margin of 10. The width holds three outlooks: the
        // third begins at 10 + 2 * 290 = 590 and ends at 864.
        using var sheet = SKSurface.Create(new SKImageInfo(880, 10 + Cities.All.Count * 148));
        var row = 0;
        foreach (var city in Cities.All)
        {
            // Compares the order too: the outlooks must follow the sequence of Hour.All.
            Assert.Equal(Hour.All, city.Outlooks.Select(o => o.Hour));
            for (var i = 0; i < city.Outlooks.Length; i++)
            {
                Assert.All(city.Outlooks[i].Props, p => Assert.True(_pictures.Has(p.Picture), p.Picture));
                new CityPainter(city, i, _pictures).Paint(
                    sheet.Canvas,
                    SKRect.Create(10 + i * 290, 10 + row * 148, 274, 138)
                );
            }
            row++;
        }
        Sheet.Save(sheet, "cities");
    }

    [Fact]
    public void A_locked_table_lies_in_the_dark()
    {
        var card = new TableCardPainter(new CityPainter(Cities.Lisbon, 0, _pictures));
        var size = new SKSize(300, 330);
        Sheet.Check(card, size);
        var sky = new SKPointI(150, 30);
        // The darkness covers the upper part only: in the sky at height 30 less than 80 percent of
        // the blue may remain, while the pixel at height 250 must be exactly the same.
        Assert.True(At(card with { Locked = true }, size, sky).Blue < At(card, size, sky).Blue * .8);
        Assert.Equal(At(card, size, new(150, 250)), At(card with { Locked = true }, size, new(150, 250)));
    }

    private static SKColor At(Painter painter, SKSize size, SKPointI place)
    {
        using var bitmap = new SKBitmap((int)size.Width, (int)size.Height);
        using (var canvas = new SKCanvas(bitmap))
            painter.Paint(canvas, size);
        return bitmap.GetPixel(place.X, place.Y);
    }
}
