using System.Numerics;
using System.Xml.Linq;

namespace Kestrune.Stage;

/// <summary>The value that a track has at a time; null stands for the value at the beginning of the state.</summary>
internal readonly record struct TrackKey(double At, Vector4? Value, Ease Ease);

/// <summary>The changes of one value of a node in the course of an animation state.</summary>
internal sealed record Track(string? Of, string What, IReadOnlyList<TrackKey> Keys, XElement Source)
{
    public Vector4 At(double time, Vector4 start)
    {
        var next = 0;
        while (next < Keys.Count && Keys[next].At <= time)
            next++;
        if (next == 0)
            return Keys[0].Value ?? start;
        var from = Keys[next - 1].Value ?? start;
        if (next == Keys.Count)
            return from;
        var to = Keys[next];
        var share = (time - Keys[next - 1].At) / (to.At - Keys[next - 1].At);
        return Vector4.Lerp(from, to.Value ?? start, to.Ease.At((float)share));
    }
}
