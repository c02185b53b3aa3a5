/*
 * Paints every registered painter, checks each one against its bleed, and checks how
 * Painters.Create turns names and attributes into painters. For the first, SizeFor supplies a
 * size, the painter goes onto a common sheet, and Sheet.Check then paints it again on a bitmap of
 * its own, so neighbours on the sheet can't disturb the check.
 */
using SkiaSharp;

namespace Kestrune.Stage.Tests;

/// <summary>Tests all painters. Beside the tests' output it writes a sheet with what they paint.</summary>
public sealed class PainterTests
{
    /// <summary>
    /// Width and height of painters that don't suit the usual 200 by 120.
    /// </summary>
    private static readonly Dictionary<string, string> Special = new()
    {
        ["rays"] = "240 240",
        ["ring"] = "92 92",
        ["avatar"] = "76 76",
        ["badge"] = "32 32",
        ["chip"] = "86 32",
        ["close-button"] = "62 60",
        ["fill"] = "110 30",
        ["track"] = "210 36",
        ["groove"] = "4 60",
        ["ribbon"] = "260 58",
    };

    [Fact]
    public void Every_painter_paints_and_stays_within_its_bleed()
    {
        using var sheet = SKSurface.Create(new SKImageInfo(1280, 1000));
        new RoomPainter().Paint(sheet.Canvas, new SKSize(1280, 1000));
        var (x, y) = (0f, 0f);
        foreach (var name in Painters.Names.Order())
        {
            var attributes = name == "ring" ? new Dictionary<string, string> { ["value"] = ".7" } : null;
            var painter = Painters.Create(name, attributes);
            var size = SizeFor(name);
            // Starts a new row when the next one wouldn't fit. At 200 wide each takes 240, so the
            // sixth would need 1200 + 260 and wraps.
            if (x + size.Width + 60 > 1280)
                (x, y) = (0, y + 165);
            painter.Paint(sheet.Canvas, SKRect.Create(x + 30, y + 30, size.Width, size.Height));
            x += size.Width + 40;

            Sheet.Check(painter, size);
        }
        // Reached only if every check has passed, so a failure leaves no new sheet.
        Sheet.Save(sheet, "painters");
    }

    [Fact]
    public void A_style_names_a_painter_and_gives_it_numbers()
    {
        var made = Painters.Create(
            "wood-frame",
            new Dictionary<string, string> { ["rail"] = "13", ["bed"] = "#fff, rgba(0,0,0,.5) 20%, #000" }
        );
        // Painters are compared by value. Colours without a position get one, here 0% and 100% at
        // the ends, and an opacity of .5 becomes 80 in hex.
        Assert.Equal(new WoodFramePainter { Rail = 13, Bed = "#ffffff 0%, #00000080 20%, #000 100%" }, made);
        Assert.Equal(new WoodFramePainter(), Painters.Create("wood-frame"));

        // Covers a misspelt attribute, values that can't be read, and a painter that doesn't
        // exist.
        foreach (
            var (painter, attribute, value) in new[]
            {
                ("wood-frame", "rial", "18"),
                ("wood-frame", "rail", "wide"),
                ("button", "kind", "biggest"),
                ("plate", "tones", "#12"),
                ("room", "hue", "beige"),
                ("window", "rail", "18"),
            }
        )
        {
            var error = Assert.Throws<FormatException>(() =>
                Painters.Create(painter, new Dictionary<string, string> { [attribute] = value })
            );
            // The message must name the wrong attribute, or the painter if that is unknown.
            Assert.Contains(painter == "window" ? painter : attribute, error.Message);
        }
    }

    private static SKSize SizeFor(string name)
    {
        var numbers = Special.GetValueOrDefault(name, "200 120").Split(' ');
        return new SKSize(float.Parse(numbers[0]), float.Parse(numbers[1]));
    }
}
