using System.Numerics;
using System.Runtime.InteropServices;

namespace Kestrune.LocalServer;

/// <summary>A small neural network that judges positions. It was trained by playing against itself.</summary>
public sealed class Network(int hidden)
{
    public int Hidden { get; } = hidden;

    /// <summary>The weights from each input to the hidden units, with their biases in the last row.</summary>
    public float[] First { get; } = new float[(PositionReader.Inputs + 1) * hidden];

    /// <summary>The weights from the hidden units to each output, with its bias at the end.</summary>
    public float[] Second { get; } = new float[Chances.Count * (hidden + 1)];

    /// <summary>The chances of the side that has just moved; the other side is about to roll.</summary>
    public Chances Judge(in Board board)
    {
        Span<int> indices = stackalloc int[PositionReader.MostActive];
        Span<float> values = stackalloc float[PositionReader.MostActive];
        Span<float> units = stackalloc float[Hidden];
        var active = PositionReader.Read(board, indices, values);
        Activate(indices[..active], values, units);
        return Conclude(units);
    }

    /// <summary>Computes the hidden units, whose number has to be a multiple of the machine's vector length.</summary>
    public void Activate(ReadOnlySpan<int> indices, ReadOnlySpan<float> values, Span<float> units)
    {
        First.AsSpan(PositionReader.Inputs * Hidden, Hidden).CopyTo(units);
        var sums = MemoryMarshal.Cast<float, Vector<float>>(units);
        for (var i = 0; i < indices.Length; i++)
        {
            var weights = MemoryMarshal.Cast<float, Vector<float>>(First.AsSpan(indices[i] * Hidden, Hidden));
            var value = new Vector<float>(values[i]);
            for (var j = 0; j < sums.Length; j++)
                sums[j] += weights[j] * value;
        }
        for (var j = 0; j < sums.Length; j++)
            sums[j] /= Vector<float>.One + Vector.Abs(sums[j]);
    }

    public Chances Conclude(ReadOnlySpan<float> units)
    {
        var win = Output(units, 0);
        var winGammon = Math.Min(Output(units, 1), win);
        var loseGammon = Math.Min(Output(units, 3), 1 - win);
        return new(
            win,
            winGammon,
            Math.Min(Output(units, 2), winGammon),
            loseGammon,
            Math.Min(Output(units, 4), loseGammon)
        );
    }

    private float Output(ReadOnlySpan<float> units, int index)
    {
        var weights = Second.AsSpan(index * (Hidden + 1), Hidden + 1);
        var sum = weights[Hidden];
        var products = Vector<float>.Zero;
        var vectors = MemoryMarshal.Cast<float, Vector<float>>(units);
        var factors = MemoryMarshal.Cast<float, Vector<float>>(weights[..Hidden]);
        for (var j = 0; j < vectors.Length; j++)
            products += vectors[j] * factors[j];
        sum += Vector.Sum(products);
        return 1 / (1 + MathF.Exp(-sum));
    }
}
