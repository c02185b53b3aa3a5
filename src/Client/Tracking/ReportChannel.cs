namespace Kestrune.Client.Tracking;

/// <summary>Where events are reported to.</summary>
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
