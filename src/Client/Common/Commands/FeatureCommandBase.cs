namespace Kestrune.Client.Common;

/// <summary>Base of commands that features bring along.</summary>
public abstract class FeatureCommandBase : CommandBase
{
    public abstract string code { get; }
}
