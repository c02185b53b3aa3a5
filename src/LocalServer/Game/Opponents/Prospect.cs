namespace Kestrune.LocalServer;

/// <summary>One of the possible next rolls: its probability, and a side's chances after it.</summary>
public readonly record struct Prospect(float Likelihood, Chances Chances)
{
    /// <summary>The same roll, with the chances of the other side.</summary>
    public Prospect Turned() => this with { Chances = Chances.Turned() };
}
