namespace Kestrune.Client.Common;

/// <summary>The base of commands that belong to features.</summary>
public abstract class FeatureCommandBase : CommandBase
{
    public abstract string code { get; }
}
