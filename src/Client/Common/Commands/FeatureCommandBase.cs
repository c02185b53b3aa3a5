namespace Kestrune.Client.Common;

/// <summary>The base of commands for features that run in another program than the game.</summary>
public abstract class FeatureCommandBase : CommandBase
{
    public abstract string code { get; }
}
