namespace Kestrune.Client.Tracking;

/// <summary>Where an event is reported: in the client's log, to the server or to an analytics service.</summary>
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
