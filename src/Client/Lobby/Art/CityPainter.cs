/*
 * Draws one outlook of a city from back to front: sky, three terraces with landmarks and houses,
 * the ground, then what stands before it. CityPainter clips the rounded shape and scales the
 * canvas, and a Scenery made for that one call paints in units of a picture 138 high, whatever the
 * real size. The slope of a terrace gives its landmarks and houses their footing. One seeded
 * source of chance feeds stars, houses and glints in turn, so an added or dropped draw changes
 * everything random that is painted after it.
 */
using SkiaSharp;

namespace Kestrune.Client.Lobby.Art;

/// <summary>Paints a view of a city: the sky, terraces of small houses around its landmarks, and the ground in front.</summary>
public sealed record CityPainter(City City, int Outlook, Pictures Pictures) : Painter
{
    /// <summary>
    /// The height in units for which houses and landmarks are drawn; the whole picture is scaled to the real height.
    /// </summary>
    private const float Height = 138;

    /// <summary>The radius of the view's upper corners. The lower ones are square.</summary>
    public float Radius { get; init; } = 12;

    public override void Paint(SKCanvas canvas, SKSize size)
    {
        var corner = new SKPoint(Radius, Radius);
        using var shape = new SKRoundRect();
        shape.SetRectRadii(SKRect.Create(size), [corner, corner, default, default]);
        canvas.Save();
        // The clip is set before the scaling, so Radius counts in the units of the given size, not
        // in those of the scenery.
        canvas.ClipRoundRect(shape, antialias: true);
        // Without a layer, every colour of the scenery would leave its trace on the rounded corners.
        canvas.SaveLayer();
        canvas.Scale(size.Height / Height);
        // The index wraps: with three outlooks, 4 gives the second. A size of 414 by 276 is scaled
        // by 2 and gives the scenery a width of 207.
        new Scenery(canvas, City, City.Outlooks[Outlook % City.Outlooks.Length], Pictures).Paint(
            size.Width * Height / size.Height
        );
        // The first restore lays the layer down through the clip and undoes the scaling; the
        // second lifts the clip.
        canvas.Restore();
        canvas.Restore();
    }

    private sealed class Scenery(SKCanvas canvas, City city, Outlook outlook, Pictures pictures)
    {
        /// <summary>
        /// Colours by daylight, one for each terrace from far to near, so there must be three.
        /// PaintTerrace tints them for the hour, whereas the hills' colours already belong to it.
        /// </summary>
        private static readonly Shades Dunes = "#efd9b0, #ebcd97, #e5c184";
        private static readonly Shades Sand = "#f0cf93, #c99a5e";

        private static readonly SKColor Shadow = Css.Rgba(20, 10, 40, .28f);

        private readonly Hour _hour = outlook.Hour;
        private readonly Chance _chance = new(outlook.Seed);
        private float _width;

        /// <summary>The distance from the top of the view at which the houses end and the ground in front begins.</summary>
        private readonly float _front =
            Height
            * outlook.Ground switch
            {
                Ground.Water => .70f,
                Ground.Rails => .80f,
                Ground.Sand => .74f,
                _ => .86f,
            };

        public void Paint(float width)
        {
            _width = width;
            PaintSky();
            for (var terrace = 0; terrace < 3; terrace++)
                PaintTerrace(terrace);
            PaintGround();
            foreach (var sight in outlook.Sights.Where(s => s.Terrace == 3))
                Place(sight, _front + sight.Sink);
            foreach (var prop in outlook.Props)
                PaintProp(prop);
            Shades air = "rgba(255,255,255,.10), rgba(255,255,255,0) 40%, rgba(10,10,30,.16)";
            Cover(0, Height, air.Down(0, Height));
        }

        private void PaintSky()
        {
            Cover(0, Height, _hour.Sky.Down(0, Height * .75f));
            // Without stars the loop ends at once and uses up no chance. The 34 stars stay in the
            // upper 42 per cent, above about 58 units.
            for (var i = 0; _hour.HasStars && i < 34; i++)
            {
                var light = Css.Rgba(255, 250, 225, .3f + _chance.Next() * .6f);
                var (x, y) = (_chance.Next() * _width, _chance.Next() * Height * .42f);
                canvas.Fill(Shape.Circle(x, y, .5f + _chance.Next() * .9f), light);
            }
            var (color, orbX, orbY, radius) = _hour.Orb;
            var glow = new Shades((0, color.WithAlpha(176)), (1, color.WithAlpha(0)));
            Cover(0, Height, glow.Around(orbX * _width, orbY * Height, radius * .6f, radius * 4.2f));
            canvas.Fill(Shape.Circle(orbX * _width, orbY * Height, radius), color);
            if (_hour.Clouds <= 0)
                return;
            PaintCloud(_width * .3f, Height * .2f, 1, _hour.Clouds);
            PaintCloud(_width * .58f, Height * .12f, .7f, _hour.Clouds * .75f);
        }

        private void PaintCloud(float x, float y, float size, float opacity)
        {
            // The three ovals form one path and run the same way round, so they fill as one shape.
            // Filled one by one, their translucent white would add up where they overlap.
            using var cloud = new SKPathBuilder();
            foreach (var (dx, dy, wide, high) in new[] { (0, 0, 26, 5), (-6, -4, 10, 6), (7, -5, 12, 8) })
                cloud.AddOval(
                    new SKRect(
                        x + (dx - wide) * size,
                        y + (dy - high) * size,
                        x + (dx + wide) * size,
                        y + (dy + high) * size
                    ),
                    SKPathDirection.Clockwise
                );
            using var path = cloud.Detach();
            canvas.Fill(path, Css.White(opacity));
        }

        /// <summary>
        /// The distance from the top of the view to the ground of a terrace at x. Far terraces lie higher, and the hill
        /// lifts them all.
        /// </summary>
        private float Slope(int terrace, float x)
        {
            var far = 1 - terrace / 2f;
            var (peak, height) = outlook.Hill;
            // Falls from 1 at the peak to about .37 at a distance of .34 of the width.
            var bulge = MathF.Exp(-MathF.Pow((x / _width - peak) / .34f, 2));
            // Y grows downwards, so each subtraction raises the ground. On a square, where the
            // front is at 118.68, a hill of height 1 puts the three terraces at about 54, 82 and
            // 110 units at its peak; the nearest is raised by the hill alone.
            return _front - far * Height * .22f - bulge * height * Height * (.26f - .10f * terrace) + far * 2;
        }

        private void PaintTerrace(int terrace)
        {
            using var slope = new SKPathBuilder();
            slope.MoveTo(0, Height);
            for (var x = 0f; x <= _width + 6; x += 6)
                slope.LineTo(x, Slope(terrace, x));
            slope.LineTo(_width + 6, Height);
            using var path = slope.Detach();
            canvas.Fill(path, outlook.Ground == Ground.Sand ? _hour.On(Dunes[terrace]) : _hour.Hills[terrace]);

            var sights = outlook.Sights.Where(s => s.Terrace == terrace).ToList();
            foreach (var sight in sights)
                Place(sight, Slope(terrace, sight.X * _width) + sight.Sink);
            PaintHouses(terrace, sights);
            if (terrace == 2)
                return;
            // The haze covers all that is painted so far above the front, so the farthest row gets
            // it twice: with an opacity of 77 to 128 after its own terrace, then of 38 to 64 after
            // the next.
            var far = 1 - terrace / 2f;
            var haze = new Shades(
                (0, _hour.Haze.WithAlpha((byte)(77 * far))),
                (1, _hour.Haze.WithAlpha((byte)(128 * far)))
            );
            Cover(0, _front, haze.Down(Height * .2f, _front));
        }

        private void PaintHouses(int terrace, List<Sight> sights)
        {
            if (outlook.Ground == Ground.Sand)
                return;
            // Gives 11, 17 and 23 units from far to near; the nearest houses come out about 20 to
            // 31 wide.
            var usual = 11 + terrace * 6;
            for (var x = -6 + _chance.Next() * 6; x < _width; )
            {
                var width = usual * (.85f + _chance.Next() * .5f);
                var height = width * (city.Houses.Height.Least + _chance.Next() * city.Houses.Height.More);
                // The slope is taken at the middle of the house, and 6 more units sink the foot
                // into the tilted ground.
                var foot = Slope(terrace, x + width / 2) + 6;
                // A house that is left out still takes up its width, which keeps the place free.
                // It draws no chance for colours and windows, though, so moving a sight also
                // changes the houses after it.
                if (!sights.Exists(s => Hides(s, x, x + width)))
                    city.Houses.Paint(canvas, SKRect.Create(x, foot - height, width, height), _chance, _hour);
                x += width + (_chance.Next() < .2f ? 5 : .6f);
            }
        }

        /// <summary>Whether a house between these edges would cover the landmark.</summary>
        private bool Hides(Sight sight, float left, float right)
        {
            var (middle, extent) = (sight.X * _width, sight.Landmark.Extent);
            // An overlap of up to 2 units is let through. Say the extent is -20 to 20, the size .5
            // and the middle 100: the landmark covers 90 to 110, and a house is left out if it
            // ends past 92 and begins before 108.
            return right > middle + extent.Left * sight.Size + 2 && left < middle + extent.Right * sight.Size - 2;
        }

        private void Place(Sight sight, float foot)
        {
            canvas.Save();
            // Moving comes before scaling, so that the landmark grows from its foot and the place
            // itself is not scaled.
            canvas.Translate(sight.X * _width, foot);
            canvas.Scale(sight.Size);
            sight.Landmark.Paint(canvas, _hour);
            canvas.Restore();
        }

        private void PaintGround()
        {
            if (outlook.Ground == Ground.Water)
            {
                PaintWater();
                return;
            }
            // Sand is given by daylight and is tinted here; the street's colours already belong to
            // the hour.
            var ground = outlook.Ground == Ground.Sand ? Sand.Each(_hour.On) : _hour.Street;
            Cover(_front, Height, ground.Down(_front, Height));
            if (outlook.Ground != Ground.Sand)
                Cover(_front, _front + 1.6f, "rgba(255,240,220,.35)");
            if (outlook.Ground != Ground.Rails)
                return;
            Cover(Height * .905f, Height * .905f + 1.5f, "rgba(255,230,200,.5)");
            Cover(Height * .955f, Height * .955f + 1.5f, "rgba(255,230,200,.5)");
        }

        private void PaintWater()
        {
            // Starts 3 units above the water, which then covers the rest, so that a dark line
            // remains along the shore.
            Cover(_front - 3, _front + 1, Css.Black(.19f));
            Cover(_front, Height, _hour.Water.Down(_front, Height));
            for (var i = 0; i < 46; i++)
            {
                var y = _front + 3 + _chance.Next() * (Height - _front);
                var length = 4 + _chance.Next() * 16;
                var light = _hour.Glint.Faded(.2f + _chance.Next() * .5f);
                canvas.Fill(Shape.Box(_chance.Next() * _width, y, length, 1.3f, .65f), light);
            }
        }

        private void PaintProp(Prop prop)
        {
            // The picture is asked for in the canvas's real pixels: size 74 at a scale of 2 gives
            // 148. The scale must be read before the mirroring below, which turns it negative.
            var scale = canvas.TotalMatrix.ScaleX;
            var pixels = (int)MathF.Round(prop.Size * scale);
            if (pictures.Get(prop.Picture, new SKSizeI(pixels, pixels)) is not { } picture)
                return;
            var size = prop.Size;
            canvas.Save();
            canvas.Translate(prop.X * _width, prop.Y * Height);
            if (prop.Mirrored)
                canvas.Scale(-1, 1);
            if (prop.Floats)
                Oval(size * .37f, size * .36f, size * .06f, Shadow);
            else if (outlook.Ground != Ground.Water)
                Oval(size * .41f, size * .46f, size * .05f, Shadow);
            using (var paint = new SKPaint())
            {
                // HasStars serves as the test for night: the picture is multiplied by the colour
                // that white takes on then. At sunset props keep their own colours.
                if (_hour.HasStars)
                    paint.ColorFilter = SKColorFilter.CreateBlendMode(_hour.On(SKColors.White), SKBlendMode.Modulate);
                canvas.DrawImage(
                    picture,
                    SKRect.Create(pixels, pixels * prop.Shown),
                    SKRect.Create(-size / 2, -size / 2, size, size * prop.Shown),
                    new SKSamplingOptions(SKFilterMode.Linear),
                    paint
                );
            }
            if (prop.Floats)
            {
                Oval(size * .30f, size * .44f, 1.6f, Css.White(.75f));
                Oval(size * .325f, size * .47f, 2.2f, _hour.Water[0]);
            }
            canvas.Restore();
        }

        /// <summary>Paints a band over the whole width; at the edges it reaches out of the view, so that no seam shows.</summary>
        private void Cover(float top, float bottom, Ink ink) =>
            canvas.Fill(-1, top, _width + 2, bottom - top + (bottom == Height ? 1 : 0), ink);

        /// <summary>
        /// Centred on x 0, so the canvas must already be moved to the prop's middle; wide and high
        /// are radii.
        /// </summary>
        private void Oval(float y, float wide, float high, SKColor color)
        {
            using var paint = ((Ink)color).Fill();
            canvas.DrawOval(0, y, wide, high, paint);
        }
    }
}
