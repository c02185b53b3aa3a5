namespace Kestrune.Client.Tracking;

/// <summary>The services to which events are reported.</summary>
[Flags]
public enum ReportChannel
{
    None = 0,
    Logger = 1,
    Firebase = 2,
    Server = 4,
    MixPanel = 8,
    All = Logger | Firebase | Server | MixPanel,
}
