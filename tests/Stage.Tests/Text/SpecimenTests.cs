/*
 * Draws two columns of sample text onto one 1280 by 720 surface and saves it as a sheet named
 * "text", checking on the way that each text is drawn and none is cut. The left column takes its
 * texts and styles from Roles; the right one shows Languages in one plain style, then a mixed line
 * in three alignments. Both go through the local Draw, which returns the height used so that the
 * caller can move y down. Colours, Gold, Big and Button are the shared parts from which the styles
 * are put together.
 */
using SkiaSharp;

namespace Kestrune.Stage.Tests;

/// <summary>Writes a sheet beside the tests' output, with the kinds of text that the game shows.</summary>
public sealed class SpecimenTests
{
    private static readonly SKColor Ivory = Css.Color("#fff4df");
    private static readonly SKColor Quiet = Css.Color("#b4d0d4");
    private static readonly SKColor Ink = Css.Color("#43240f");

    /// <summary>
    /// Has no Size, so each use adds its own by "with", as in 76 for the title and 48 for the
    /// amount.
    /// </summary>
    private static readonly TextStyle Gold = new()
    {
        Weight = 800,
        Gradient = "#fff3c4 18%, #ffcf57 52%, #eda02b 88%",
        Shadows = TextShadow.ParseAll("0 2 #6d3d08, 0 3 8 rgba(0,0,0,.45)"),
    };

    /// <summary>
    /// Must stay below the colours and Gold: static fields are set in the order they are written,
    /// and this array reads them while it is being built.
    /// </summary>
    private static readonly (string Text, TextStyle Style)[] Roles =
    [
        ("GAMMON", Gold with { Size = 76, Tracking = 3 }),
        (
            "STICKER ALBUM",
            Big(56) with
            {
                Tracking = 2,
                Shadows = TextShadow.ParseAll("0 4 #7b3f6d, 0 5 #5a2b52, 0 10 14 rgba(0,0,0,.45)"),
            }
        ),
        ("KOSTAS DOUBLES", Big(40) with { Shadows = TextShadow.ParseAll("0 3 #0a2a34") }),
        ("<sprite=0> +4,000", Gold with { Size = 48 }),
        ("REMATCH", Button(40, "#095840")),
        ("NEW GAME", Button(26, "#123643")),
        ("Kostas  1:20", new TextStyle { Size = 23, Color = Ivory }),
        ("Challenges", Big(20) with { Shadows = TextShadow.ParseAll("0 2 2 rgba(30,8,0,.85)") }),
        ("72%", Big(24) with { Shadows = TextShadow.ParseAll("0 1 2 #04141a, 0 0 3 #04141a, 0 0 3 #04141a") }),
        (
            "STAKE",
            new TextStyle
            {
                Size = 17,
                Tracking = 1,
                Color = Quiet,
            }
        ),
        ("OUTLINE 1:20", Big(30) with { Outline = 3, OutlineColor = Ink, EvenDigits = true }),
    ];

    private static readonly string[] Languages =
    [
        "Kostas gewinnt 1.000 Münzen <sprite=0> und ein Überraschungspaket.",
        "Ο Κώστας κέρδισε 1.000 νομίσματα <sprite=0> και ένα δώρο.",
        "Kostas זכה ב־1,000 מטבעות <sprite=0> ובמתנת הפתעה.",
        "فاز Kostas بـ 1,000 قطعة نقدية <sprite=0> وهدية مفاجئة.",
        "Игрок <color=#ffcf57>Константин</color> выиграл. 勝利おめでとう!",
    ];

    [Fact]
    public void The_specimen_sheet_shows_every_role_and_language()
    {
        using var surface = SKSurface.Create(new SKImageInfo(1280, 720));
        var canvas = surface.Canvas;
        canvas.Clear(Css.Color("#174352"));
        using var coin = Coin();
        // Rich turns the tags in the texts into coins and colours. The later variants are copies
        // made by "with", so wrapping and alignment don't leak back into this frame.
        var frame = new TextFrame
        {
            Width = 560,
            Rich = true,
            Sprites = new OnePicture(Sprite.From(coin)),
        };

        var y = 20f;
        foreach (var (text, style) in Roles)
            y += Draw(text, style, frame, 40, y) + 16;
        // Starts the second column at the top again; at x 680 it is clear of the first, which runs
        // from 40 to 600.
        y = 30;
        foreach (var text in Languages)
            y +=
                Draw(
                    text,
                    new TextStyle
                    {
                        Size = 30,
                        LineHeight = 1.1f,
                        Color = Ivory,
                    },
                    frame with
                    {
                        Wrap = true,
                    },
                    680,
                    y
                ) + 24;
        // Here y grows by a fixed 44 before each call, and the returned height is dropped, unlike
        // in the two loops above.
        foreach (var align in (TextAlign[])[TextAlign.Start, TextAlign.Center, TextAlign.End])
            Draw("Play שחקו العب Παίξε", Button(30, "#123643"), frame with { Align = align }, 680, y += 44);
        Sheet.Save(surface, "text");

        float Draw(string text, TextStyle style, TextFrame frame, float x, float y)
        {
            using var layout = new TextLayout(text, style, frame);
            canvas.Save();
            canvas.Translate(x, y);
            Assert.True(layout.Draw(canvas));
            canvas.Restore();
            Assert.False(layout.IsCut);
            return layout.Size.Height;
        }
    }

    private static TextStyle Big(float size) =>
        new()
        {
            Size = size,
            Weight = 800,
            Color = Ivory,
        };

    /// <summary>
    /// Keeps the weight and colour of Big and adds a hard lower edge: the lip "#095840" becomes the
    /// shadow "0 2 #095840".
    /// </summary>
    private static TextStyle Button(float size, string lip) =>
        Big(size) with
        {
            Tracking = 0.4f,
            Shadows = TextShadow.ParseAll($"0 2 {lip}"),
        };

    private static SKImage Coin()
    {
        var file = Path.Combine(Kestrune.Content.ContentFolder.Path, "artwork", "1fa99.webp");
        return SKImage.FromEncodedData(file);
    }

    /// <summary>
    /// Answers any name or index with the same picture, so "&lt;sprite=0&gt;" finds the coin
    /// without a real sheet.
    /// </summary>
    private sealed class OnePicture(Sprite sprite) : ISpriteSheet
    {
        public Sprite? Find(string name) => sprite;

        public Sprite? Find(int index) => sprite;
    }
}
