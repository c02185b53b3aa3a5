namespace Kestrune.Stage;

/// <summary>A note for an instrument. With a length of 0, it rings until it has died away.</summary>
internal readonly record struct Note(double Start, double Pitch, double Length, double Gain, double Pan)
{
    /// <summary>The note for layers that belong to a sound directly and not to an instrument.</summary>
    public static readonly Note Plain = new(0, 0, 0, 1, 0);
}
