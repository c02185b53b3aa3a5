namespace Kestrune.Client.Comms;

/// <summary>What happened to a connection.</summary>
public enum LinkEventType
{
    Connected = 0,
    Data = 1,
    Disconnected = 2,
}

/// <summary>News of a connection for the main thread; the number tells it from earlier connections.</summary>
public readonly record struct LinkEvent(int Connection, LinkEventType Type, byte[]? Payload = null);
