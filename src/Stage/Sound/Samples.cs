namespace Kestrune.Stage;

/// <summary>A rendered sound: 16-bit samples, left and right in turn.</summary>
public sealed class Samples(short[] values)
{
    /// <summary>The number of samples per second on each side, left and right. It is the same for all sounds.</summary>
    public const int Rate = 44100;

    public short[] Values { get; } = values;

    /// <summary>The number of samples on each side, left and right.</summary>
    public int Frames => Values.Length / 2;
}
