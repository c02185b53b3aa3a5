namespace Kestrune.Stage;

/// <summary>A sound as the loudspeaker wants it: left and right in turn, 16 bits each.</summary>
public sealed class Samples(short[] values)
{
    /// <summary>Frames a second, for all sounds.</summary>
    public const int Rate = 44100;

    public short[] Values { get; } = values;

    public int Frames => Values.Length / 2;
}
