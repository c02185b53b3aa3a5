namespace Kestrune.Client.Comms;

/// <summary>The kinds of events of a connection.</summary>
public enum LinkEventType
{
    Connected = 0,
    Data = 1,
    Disconnected = 2,
}

/// <summary>An event of a connection. Events of earlier connections have other numbers.</summary>
public readonly record struct LinkEvent(int Connection, LinkEventType Type, byte[]? Payload = null);
