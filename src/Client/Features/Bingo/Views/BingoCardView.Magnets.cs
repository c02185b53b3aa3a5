using System.Collections;
using System.Runtime.InteropServices;
using SkiaSharp;

namespace Kestrune.Client.Features.Bingo;

/// <summary>The part of a card that shows which tiles are linked, each pair in a colour of its own.</summary>
public sealed partial class BingoCardView
{
    private const float _magnetPulseDelay_min = 6;
    private const float _magnetPulseDelay_max = 10;

    private readonly List<SKColor> _colors = [];

    private int _lastMagnetIndex;

    /// <summary>Shows that two tiles were linked, in a colour of their own.</summary>
    public IEnumerator MagnetizeTiles(int tileIndex_1, int tileIndex_2)
    {
        var (one, other) = (_tiles[tileIndex_1], _tiles[tileIndex_2]);
        one.RemoveHighlight();
        other.RemoveHighlight();
        var color = GetColor();
        Move(one.Magnetize(color));
        yield return other.Magnetize(color);
    }

    protected override void OnEnable() => Run(MagnetPulseTicker());

    /// <summary>
    /// The next colour for a pair of linked tiles; none comes twice before all were used. Two cards side by side take
    /// theirs from different ends of the same list, so that their pairs look different.
    /// </summary>
    private SKColor GetColor()
    {
        if (_colors.Count == 0)
        {
            _colors.AddRange(_iBingo.GetColorPalette());
            new Random(_tierIndex / 2).Shuffle(CollectionsMarshal.AsSpan(_colors));
            if (_tierIndex % 2 == 1)
                _colors.Reverse();
        }
        var color = _colors[^1];
        _colors.RemoveAt(_colors.Count - 1);
        return color;
    }

    private IEnumerator MagnetPulseTicker()
    {
        while (true)
        {
            yield return Wait.Seconds(
                _magnetPulseDelay_min + Random.Shared.NextSingle() * (_magnetPulseDelay_max - _magnetPulseDelay_min)
            );
            if (Scene.IsWatched)
                PulseMagnets();
        }
    }

    /// <summary>Lets the next pair of linked tiles pulse, to remind the player of it.</summary>
    private void PulseMagnets()
    {
        var partners = _iBingo.GetMagnetTiles(_tierIndex) ?? [];
        var pairs = partners.Index().Where(pair => pair.Item > pair.Index && pair.Item < _tiles.Count).ToArray();
        if (pairs.Length == 0)
            return;
        var (one, other) = pairs[_lastMagnetIndex++ % pairs.Length];
        _tiles[one].DoMagentPulse();
        _tiles[other].DoMagentPulse();
    }
}
