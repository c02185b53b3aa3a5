namespace Kestrune.Stage;

/// <summary>What an instrument is to play. A length of 0 lets it ring until it has died away.</summary>
internal readonly record struct Note(double Start, double Pitch, double Length, double Gain, double Pan)
{
    /// <summary>For layers that stand in a sound by themselves.</summary>
    public static readonly Note Plain = new(0, 0, 0, 1, 0);
}
