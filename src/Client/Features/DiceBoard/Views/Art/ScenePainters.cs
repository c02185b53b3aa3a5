/*
 * Paints the landscapes behind the bosses, each by filling in the PaintScene step of ScenePainter.
 * The base scales the canvas to a picture of 612 x 396 and clips it to a rounded window
 * beforehand, so shapes may run past the edges. Each scene paints from far to near, and later
 * layers hide the feet of earlier ones. Whatever is scattered draws from one Chance in turn, so an
 * added or dropped call of Next shifts all that is scattered after it.
 */
using SkiaSharp;

namespace Kestrune.Client.Features.DiceBoard;

/// <summary>A river in the morning, with reeds on its banks.</summary>
public sealed record MarshPainter : ScenePainter
{
    protected override void PaintScene(SKCanvas canvas, Chance chance)
    {
        Sky(canvas, "#2d6b72, #58a08c, #c8cf8a, #ffe6a0");
        Light(canvas, 438, 150, 30, Css.Color("#fffbe2"), Css.Color("#fff3bc"), 14);
        Cloud(canvas, 120, 82, 1.1f, Css.White(.3f));
        Cloud(canvas, 300, 50, .8f, Css.White(.2f));
        Ridge(canvas, .58f, 16, .011f, 2, "#7fa877");
        Ridge(canvas, .64f, 12, .02f, 5, "#548a68");
        // The step is drawn anew after each tree, between 26 and 42, so the row holds 15 to 24
        // trees. Their feet at 268 to 274 lie below the waterline of 262, so the water must be
        // painted afterwards to cover them.
        for (var x = 10f; x < Width; x += 26 + chance.Next() * 16)
            Tree(canvas, x, 268 + chance.Next() * 6, 20 + chance.Next() * 16, "#3d7358");
        Shades water = "#7fc0b0, #3f8c88 40%, #235e66";
        canvas.Fill(0, 262, Width, 134, water.Down(262, Height));
        for (var i = 0; i < 34; i++)
            Fleck(
                canvas,
                chance.Next() * Width,
                268 + chance.Next() * 60,
                10 + chance.Next() * 26,
                .9f,
                Css.White(.22f)
            );
        Ground(canvas, chance, "#5d7a45, #2c4a31", Css.Color("rgba(214,232,140,.2)"), Css.Color("rgba(10,30,16,.24)"));
        foreach (var (x, height) in ((float, float)[])[(34, 96), (52, 128), (70, 84), (566, 118), (584, 92), (548, 76)])
            Reed(canvas, x, 378, height);
    }

    private static void Tree(SKCanvas canvas, float x, float y, float size, Ink ink)
    {
        canvas.Fill(x - 1.5f, y - size * .6f, 3, size * .6f, ink);
        // A corner radius of half the size makes the crown a circle. It spans 0.4 to 1.4 of the
        // size above the foot, so the trunk, 0.6 high, ends inside it.
        canvas.Fill(new SKRoundRect(SKRect.Create(x - size * .5f, y - size * 1.4f, size, size), size * .5f), ink);
    }

    private static void Reed(SKCanvas canvas, float x, float y, float height)
    {
        canvas.Line(new(x, y), new(x + height * .05f, y - height), 2.6f, "#1d3c2a");
        canvas.Line(new(x, y), new(x - height * .16f, y - height * .66f), 2.2f, "#1d3c2a");
        // The head is centred on the tip of the leaning stem and reaches 4 below it. For x 52 and
        // height 128 the tip is at (58.4, 250), and the head runs from 228 to 254.
        canvas.Fill(Shape.Box(x + height * .05f - 4, y - height - 22, 8, 26, 4), "#4a2d18");
    }
}

/// <summary>The sea under a full moon, with a lighthouse on its rock.</summary>
public sealed record SeaPainter : ScenePainter
{
    protected override void PaintScene(SKCanvas canvas, Chance chance)
    {
        Sky(canvas, "#141c4c, #28438a, #4a7fb8, #9cc8d8");
        // The stars come before the moon because they fall as low as about 119, while its disc
        // begins at 78; painted later, they could shine on it.
        Stars(canvas, chance, 46);
        Light(canvas, 176, 108, 30, Css.Color("#f4f8ff"), Css.Color("#cfe2ff"), 0);
        Cloud(canvas, 300, 120, 1.2f, Css.Color("rgba(206,224,255,.2)"));
        Cloud(canvas, 96, 166, .9f, Css.Color("rgba(206,224,255,.16)"));
        // The rock reaches below 236, so the water painted next gives it its shoreline.
        PaintLighthouse(canvas);
        Shades water = "#5c9cc4, #2b5f9c 45%, #16356c";
        canvas.Fill(0, 236, Width, 160, water.Down(236, Height));
        // The reflection of the moon on the water.
        for (var i = 0; i < 26; i++)
        {
            // The share ends at 25/26, so the strokes spread from 240 down to about 375 while
            // their half width grows from 12 to about 45.
            var share = i / 26f;
            Fleck(canvas, 176 + (chance.Next() - .5f) * 40, 240 + share * 140, 12 + share * 34, 1.5f, Css.White(.3f));
        }
        // The waves are translucent, so they tint the reflection instead of hiding it.
        Ridge(canvas, .74f, 4, .03f, 1, "rgba(30,78,140,.75)");
        Ridge(canvas, .84f, 5, .026f, 3, "rgba(20,54,112,.85)");
        Ridge(canvas, .93f, 6, .022f, 5, "rgba(11,32,76,.95)");
    }

    private static void PaintLighthouse(SKCanvas canvas)
    {
        Shades beam = "rgba(255,240,180,.55), rgba(255,240,180,0)";
        using var light = Shape.Polygon(new(498, 112), new(250, 58), new(250, 128));
        // The beam has faded out at 260, before its shape ends at 250, so no hard edge shows.
        canvas.Fill(light, beam.Across(498, 260));
        using var rock = SKPath.ParseSvgPathData("M398 250Q440 206 470 202L532 200Q580 214 612 250V300H398Z");
        canvas.Fill(rock, "#1f2f62");
        using var tower = Shape.Polygon(new(486, 126), new(512, 126), new(520, 204), new(478, 204));
        Shades stone = "#e8eefc, #8ea6d4";
        canvas.Fill(tower, stone.Across(480, 520));
        canvas.Fill(482, 146, 34, 14, "#b84a5c");
        canvas.Fill(480, 176, 38, 14, "#b84a5c");
        canvas.Fill(Shape.Box(482, 120, 34, 7, 2), "#22315f");
        canvas.Fill(Shape.Box(490, 104, 18, 17, 3), "#ffeeb0");
        using var roof = Shape.Polygon(new(485, 105), new(499, 90), new(513, 105));
        canvas.Fill(roof, "#b84a5c");
    }
}

/// <summary>A keep on its rock at dusk.</summary>
public sealed record KeepPainter : ScenePainter
{
    protected override void PaintScene(SKCanvas canvas, Chance chance)
    {
        Sky(canvas, "#3b2350, #8d3a5c, #e8705c, #ffbf73");
        Light(canvas, 184, 198, 34, Css.Color("#fff3cf"), Css.Color("#ffecb4"), 14);
        // Here the stars may follow the light, since the sun's disc begins at 164, below the
        // lowest star.
        Stars(canvas, chance, 26);
        Ridge(canvas, .66f, 20, .012f, 1, "#b24f62");
        Ridge(canvas, .74f, 16, .017f, 4, "#863a57");
        Cloud(canvas, 80, 119, 1, Css.Color("rgba(255,214,200,.22)"));
        Cloud(canvas, 508, 79, 1.25f, Css.Color("rgba(255,214,200,.16)"));
        Cloud(canvas, 367, 48, .7f, Css.Color("rgba(255,214,200,.12)"));
        PaintKeep(canvas);
        Ground(canvas, chance, "#6a2f4e, #3a1832", Css.Color("rgba(255,170,130,.14)"), Css.Color("rgba(20,4,20,.22)"));
        foreach (
            var (x, y, height) in ((float, float, float)[])
                [(61, 323, 64), (95, 319, 86), (122, 321, 58), (150, 317, 44)]
        )
            Pine(canvas, x, y, height, "#57284a");
        Pine(canvas, 40, 362, 104, "#2f1430");
        Pine(canvas, 578, 374, 96, "#2f1430");
    }

    private static void PaintKeep(SKCanvas canvas)
    {
        const float x = 483;
        const float y = 269;
        using var rock = SKPath.ParseSvgPathData("M353 396Q413 273 423 269H547Q567 289 623 396Z");
        canvas.Fill(rock, "#5d2a4c");
        Tower(x - 40, y, 26, 70, "#6f3355");
        Tower(x + 44, y, 24, 64, "#6f3355");
        canvas.Fill(x - 44, y - 34, 90, 40, "#6f3355");
        for (var i = 0; i < 8; i++)
            canvas.Fill(x - 42 + i * 11.6f, y - 41, 6.4f, 8, "#6f3355");
        Tower(x + 4, y - 18, 32, 92, "#7d3b5c");

        void Tower(float middle, float foot, float width, float height, string color)
        {
            // The body goes 18 below the foot, which sinks the side towers into the rock. The
            // middle tower's foot is at y - 18, so its body ends level with the rock's top.
            canvas.Fill(middle - width / 2, foot - height, width, height + 18, color);
            // The merlons share a span 4 wider than the tower and so jut out 2 on the left. For a
            // width of 32, each is 8.2 wide and they start 13.8 apart, which nearly fills the span
            // of 36.
            for (var i = 0; i < 3; i++)
                canvas.Fill(
                    middle - width / 2 - 2 + i * (width + 4) / 2.6f,
                    foot - height - 7,
                    (width + 4) / 4.4f,
                    8,
                    color
                );
            canvas.Fill(Shape.Box(middle - 2.5f, foot - height + 10, 5, 10, 3), "#ffd98a");
        }
    }
}

/// <summary>A volcano at night.</summary>
public sealed record VolcanoPainter : ScenePainter
{
    protected override void PaintScene(SKCanvas canvas, Chance chance)
    {
        Sky(canvas, "#160c22, #3c1430, #8c2a2c, #e8643a");
        Stars(canvas, chance, 34);
        // Without disc and rays only the halo is left, centred on the crater as the glow of its
        // fire.
        Light(canvas, 306, 128, 0, SKColors.Transparent, Css.Color("#ff9a50"), 0);
        // The smoke climbs 15 with each cloud and swings further aside, even ones by 22 a step to
        // the right, odd ones by 13.2 to the left: cloud 5 is at (240, 17), cloud 6 at (438, 2).
        for (var i = 0; i < 7; i++)
            Cloud(
                canvas,
                306 + i * 22 * (i % 2 == 0 ? 1 : -.6f),
                92 - i * 15,
                1.5f + i * .24f,
                Css.Color("rgba(50,22,40,.6)")
            );
        Ridge(canvas, .7f, 20, .014f, 3, "#5a1c30");
        using var mountain = SKPath.ParseSvgPathData("M120 340Q236 232 270 128Q306 140 342 128Q380 238 500 340Z");
        Shades rock = "#54203a, #2a1026";
        canvas.Fill(mountain, rock.Down(128, 340));
        Shades fire = "#fff0a0, #ffb03c 30%, #e8502a 70%, #8c1f22";
        using var lava = SKPath.ParseSvgPathData(
            "M272 128Q306 142 340 128Q338 150 328 156Q336 196 318 214Q322 262 344 300L330 304Q304 268 304 216Q294 198 298 160Q280 152 272 128Z"
        );
        // With no offset and a bright colour, the shadow becomes a glow around the lava.
        canvas.Shadow(lava, 0, 22, "rgba(255,120,50,.7)");
        canvas.Fill(lava, fire.Down(128, 304));
        for (var i = 0; i < 30; i++)
        {
            var (x, y) = (306 + (chance.Next() - .5f) * 190, 116 - chance.Next() * 92);
            canvas.Fill(
                Shape.Circle(x, y, .8f + chance.Next() * 2),
                Css.Rgba(255, 190, 90, .35f + chance.Next() * .6f)
            );
        }
        Ridge(canvas, .82f, 13, .021f, 6, "#34122a");
        Ground(canvas, chance, "#4a1830, #1c0a1c", Css.Color("rgba(255,130,70,.22)"), Css.Color("rgba(8,0,8,.3)"));
        foreach (var (x, height) in ((float, float)[])[(48, 92), (88, 62), (560, 100), (524, 58)])
            DeadTree(canvas, x, 362, height);
    }

    private static void DeadTree(SKCanvas canvas, float x, float y, float height)
    {
        Branch(0, 0, 3, 1, 7);
        Branch(1, .42f, -22, .8f, 4);
        Branch(1, .56f, 24, .96f, 4);
        Branch(2, .74f, -12, 1.02f, 3);

        // Heights are shares of the tree's height, but the sideways offsets are fixed, so low
        // trees spread wider for their size. In the tree of height 100 at x 560, the first side
        // branch runs from (561, 320) to (538, 282).
        void Branch(float aside, float from, float to, float top, float width) =>
            canvas.Line(new(x + aside, y - height * from), new(x + to, y - height * top), width, "#160818");
    }
}
