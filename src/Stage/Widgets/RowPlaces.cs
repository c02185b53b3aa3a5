namespace Kestrune.Stage;

/// <summary>Computes where each of many rows begins, when every row may have its own length.</summary>
internal sealed class RowPlaces
{
    private float[] _lengths = [];
    private float[] _starts = [0];
    private int _right;

    public int Count => _lengths.Length;

    public float Gap { get; private set; }

    /// <summary>The length of all rows and the gaps between them.</summary>
    public float Total => Count == 0 ? 0 : StartOf(Count) - Gap;

    public void Reset(int count, float gap, float length)
    {
        Gap = gap;
        _lengths = [.. Enumerable.Repeat(length, count)];
        _starts = new float[count + 1];
        _right = 0;
    }

    public float LengthOf(int row) => _lengths[row];

    public void SetLength(int row, float length)
    {
        _lengths[row] = length;
        _right = Math.Min(_right, row);
    }

    public float StartOf(int row)
    {
        for (; _right < row; _right++)
            _starts[_right + 1] = _starts[_right] + _lengths[_right] + Gap;
        return _starts[row];
    }

    /// <summary>The row at a position; for a position outside, the nearest row.</summary>
    public int RowAt(float place)
    {
        _ = StartOf(Count);
        var found = Array.BinarySearch(_starts, 0, Count, place);
        return Math.Clamp(found < 0 ? ~found - 1 : found, 0, Math.Max(0, Count - 1));
    }
}
