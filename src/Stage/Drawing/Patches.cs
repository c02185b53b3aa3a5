using SkiaSharp;

namespace Kestrune.Stage;

/// <summary>The parts of the picture to draw anew: a few rectangles, which are merged where that saves work.</summary>
internal sealed class Patches
{
    private const int Most = 20;

    /// <summary>The number of pixels that may be drawn needlessly to have one rectangle less.</summary>
    private const int Spare = 2500;

    private readonly List<SKRectI> _all = [];

    public IReadOnlyList<SKRectI> All => _all;

    /// <summary>The number of pixels in all rectangles.</summary>
    public long Area
    {
        get
        {
            var area = 0L;
            foreach (var patch in _all)
                area += patch.Area();
            return area;
        }
    }

    public void Add(SKRectI patch)
    {
        if (patch.Area() == 0)
            return;
        for (var i = 0; i < _all.Count; i++)
            if (Waste(_all[i], patch) <= Spare)
            {
                patch = patch.With(_all[i]);
                _all.RemoveAt(i);
                // The grown rectangle may touch others now, so the search begins anew.
                i = -1;
            }
        _all.Add(patch);
        if (_all.Count > Most)
            JoinNearest();
    }

    public void Clear() => _all.Clear();

    /// <summary>The number of pixels that are drawn needlessly when two rectangles are merged.</summary>
    private static long Waste(SKRectI a, SKRectI b) => a.With(b).Area() - a.Area() - b.Area();

    private void JoinNearest()
    {
        var (least, first, second) = (long.MaxValue, 0, 1);
        for (var i = 0; i < _all.Count; i++)
        for (var k = i + 1; k < _all.Count; k++)
            if (Waste(_all[i], _all[k]) is var waste && waste < least)
                (least, first, second) = (waste, i, k);
        var joined = _all[first].With(_all[second]);
        _all.RemoveAt(second);
        _all.RemoveAt(first);
        Add(joined);
    }
}
