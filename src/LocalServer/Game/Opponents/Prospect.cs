namespace Kestrune.LocalServer;

/// <summary>The probability of one of the next rolls, and the chances after it.</summary>
public readonly record struct Prospect(float Likelihood, Chances Chances)
{
    /// <summary>The roll's chances as the other side sees them.</summary>
    public Prospect Turned() => this with { Chances = Chances.Turned() };
}
