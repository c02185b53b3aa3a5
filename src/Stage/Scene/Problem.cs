namespace Kestrune.Stage;

/// <summary>A failure in somebody's callback: what was thrown, and where in the scene.</summary>
public sealed record Problem(Exception Error, string Place)
{
    public override string ToString() => $"{Place}: {Error}";
}
