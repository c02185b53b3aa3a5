using System.Collections;
using SkiaSharp;

namespace Kestrune.Client.Features.Framework;

/// <summary>
/// A symbol on a reel of a slot machine. With copies, its picture is drawn several times, each at an offset from the symbol's
/// middle; offsets and sizes are parts of the symbol's size.
/// </summary>
public sealed record SlotSymbol(string Name, Sprite? Sprite, params IReadOnlyList<(SKPoint At, float Size)> Copies);

/// <summary>
/// A reel of a slot machine, the view <c>slot-reel</c>: symbols on a ring that turns downwards by whole symbols.
/// </summary>
public sealed class SlotReel : Component
{
    private static readonly (SKPoint, float)[] Whole = [(default, 0.92f)];

    private readonly List<(SlotSymbol Symbol, Node Node)> _ring = [];

    [FromView]
    private readonly Node _symbols = null!,
        _light = null!;

    private double _position;
    private bool _isBlurred;

    /// <summary>The distance from one symbol to the next.</summary>
    public float Step { get; set; } = 118;

    public float SymbolSize { get; set; } = 104;

    /// <summary>Whether the symbols are stretched and pale, as on a fast reel.</summary>
    public bool IsBlurred
    {
        get => _isBlurred;
        set
        {
            _isBlurred = value;
            foreach (var (_, node) in _ring)
                (node.Scale, node.Alpha) = (new(1, value ? 1.45f : 1), value ? .55f : 1);
        }
    }

    /// <summary>Whether the symbol in the middle is lit.</summary>
    public bool IsLit
    {
        get => _light.Alpha > 0;
        set => _light.Tween().Fade(value ? 1 : 0, 0.2);
    }

    public void Fill(IEnumerable<SlotSymbol> symbols)
    {
        _symbols.DestroyChildren();
        _ring.Clear();
        foreach (var symbol in symbols)
            _ring.Add((symbol, Create(symbol)));
        Turn(0);
    }

    /// <summary>
    /// The number of symbols by which the reel has to turn until the named one stands in the middle. This is <paramref
    /// name="atLeast"/> or more, and exactly <paramref name="atLeast"/> for a symbol that isn't on the reel.
    /// </summary>
    public int StepsTo(string name, int atLeast)
    {
        var count = _ring.Count;
        var target = _ring.FindIndex(entry => entry.Symbol.Name == name);
        if (target < 0)
            return atLeast;
        var way = (int)Math.Round(-_position - target) % count;
        var steps = way < 0 ? way + count : way;
        return steps + count * Math.Max(0, (int)Math.Ceiling((atLeast - steps) / (double)count));
    }

    /// <param name="steps">The number of symbols by which the reel turns.</param>
    /// <param name="pace">
    /// Called with the index of each symbol by which the reel turns; returns the duration and the ease of that step.
    /// </param>
    public IEnumerator Spin(int steps, Func<int, (double Seconds, Ease Ease)> pace)
    {
        var (start, passed) = (_position, 0.0);
        for (var step = 0; step < steps; step++)
        {
            var (seconds, ease) = pace(step);
            while (passed < seconds)
            {
                Turn(start + step + ease.At((float)(passed / seconds)));
                yield return null;
                passed += Scene.Clock.Delta;
            }
            passed -= seconds;
        }
        Turn(start + steps);
    }

    /// <summary>The node of the symbol in the middle.</summary>
    public Node? OnLine => _ring.MinBy(entry => Math.Abs(entry.Node.LocalPosition.Y - _symbols.Height / 2)).Node;

    private void Turn(double position)
    {
        var count = _ring.Count;
        _position = count == 0 ? 0 : position % count;
        for (var i = 0; i < count; i++)
        {
            var place = (i + _position) % count;
            if (place >= count / 2.0)
                place -= count;
            var node = _ring[i].Node;
            node.LocalPosition = new(_symbols.Width / 2, _symbols.Height / 2 + (float)place * Step);
            node.Active = Math.Abs(place) * Step < (_symbols.Height + 1.5f * SymbolSize) / 2;
        }
    }

    private Node Create(SlotSymbol symbol)
    {
        var node = new Node(symbol.Name, _symbols).At(0, 0, SymbolSize, SymbolSize);
        foreach (var (at, share) in symbol.Copies.Count > 0 ? symbol.Copies : Whole)
        {
            var size = share * SymbolSize;
            var (x, y) = ((.5f + at.X) * SymbolSize, (.5f + at.Y) * SymbolSize);
            new Node("copy", node)
                .At(x - size / 2, y - size / 2, size, size)
                .Add(new Picture { Sprite = symbol.Sprite, Shadow = .4f });
        }
        return node;
    }
}
