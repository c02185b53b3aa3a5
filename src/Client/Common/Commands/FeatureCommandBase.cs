namespace Kestrune.Client.Common;

/// <summary>The base of the commands of features that run outside the game.</summary>
public abstract class FeatureCommandBase : CommandBase
{
    public abstract string code { get; }
}
