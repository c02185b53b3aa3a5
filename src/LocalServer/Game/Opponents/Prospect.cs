namespace Kestrune.LocalServer;

/// <summary>How likely one of the next rolls is, and the chances after it.</summary>
public readonly record struct Prospect(float Likelihood, Chances Chances)
{
    /// <summary>The same as the other side sees it.</summary>
    public Prospect Turned() => this with { Chances = Chances.Turned() };
}
