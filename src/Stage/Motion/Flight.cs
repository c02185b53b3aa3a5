using SkiaSharp;

namespace Kestrune.Stage;

/// <summary>
/// Small pictures, such as coins, that fly one after another from one node to another: <c>new Flight { Picture = coin, Count = 8
/// }.Start(layer, button, balance)</c>.
/// </summary>
public sealed record Flight
{
    public required Sprite Picture { get; init; }
    public int Count { get; init; } = 10;
    public float Size { get; init; } = 44;

    /// <summary>The seconds for which each picture flies.</summary>
    public double Seconds { get; init; } = 0.7;

    /// <summary>The seconds between the starts of two pictures.</summary>
    public double Gap { get; init; } = 0.06;

    /// <summary>How far from the middle of the starting node the pictures may appear in each direction, in units.</summary>
    public float Scatter { get; init; } = 36;

    /// <summary>
    /// How far the control points of a picture's way may lie beside the straight line, as a share of that line's length.
    /// </summary>
    public float Bend { get; init; } = 0.22f;

    public Ease Ease { get; init; } = Ease.InQuad;

    /// <summary>The seed of the random numbers: the same one always scatters the pictures alike.</summary>
    public int Seed { get; init; } = 1;

    /// <summary>
    /// Starts the flight and returns its timeline. Killing the timeline also removes the pictures in the air.
    /// </summary>
    /// <param name="layer">The node in which the pictures fly; it has to lie above everything that they pass.</param>
    /// <param name="from">The node at which the pictures start.</param>
    /// <param name="to">The node at which the pictures arrive. Each picture aims at where this node is when the picture starts.</param>
    /// <param name="arrived">Called at each arrival with the index of the picture.</param>
    public Sequence Start(Node layer, Node from, Node to, Action<int>? arrived = null)
    {
        var chance = new Chance(Seed);
        var air = new Node("flight", layer) { Hittable = false }.Stretch();
        var flight = layer.Tween().Sequence();
        for (var i = 0; i < Count; i++)
        {
            var number = i;
            var start = new SKPoint(chance.Next(-Scatter, Scatter), chance.Next(-Scatter, Scatter));
            var bend = chance.Next(-Bend, Bend);
            Piece? piece = null;
            flight.CallAt(i * Gap, () => piece = new Piece(this, air, from.WorldCenter + start, to, bend));
            flight.Insert(i * Gap, layer.Tween().Number(0, 1, Seconds, share => piece?.Show((float)share), Ease));
            flight.CallAt(
                i * Gap + Seconds,
                () =>
                {
                    piece?.Node.Destroy();
                    arrived?.Invoke(number);
                }
            );
        }
        _ = Clear();
        return flight;

        async Task Clear()
        {
            await flight.Ended;
            air.Destroy();
        }
    }

    private sealed class Piece
    {
        private readonly MotionPath _path;

        public Piece(Flight flight, Node air, SKPoint start, Node to, float bend)
        {
            Node = new Node("piece", air);
            Node.Size = new SKSize(flight.Size, flight.Size);
            Node.Add(new Picture { Sprite = flight.Picture });
            var end = to.WorldCenter;
            var way = end - start;
            var aside = new SKPoint(-way.Y * bend, way.X * bend);
            _path = MotionPath.Bezier(
                start,
                start + Mix.Point(default, way, 0.25f) + aside,
                start + Mix.Point(default, way, 0.7f) + aside,
                end
            );
            Show(0);
        }

        public Node Node { get; }

        /// <summary>
        /// Shows the picture after a share of its way, from 0 to 1. The picture grows at the start, and then shrinks a
        /// little.
        /// </summary>
        public void Show(float share)
        {
            Node.WorldPosition = _path.At(share);
            var size =
                share < 0.15f ? Mix.Number(0.4f, 1, share / 0.15f) : Mix.Number(1, 0.75f, (share - 0.15f) / 0.85f);
            Node.Scale = new SKPoint(size, size);
        }
    }
}
