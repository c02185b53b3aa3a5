namespace Kestrune.Client.Social;

/// <summary>A gift that waits to be collected, and the friend who has sent it.</summary>
public class RequestModel
{
    public string? fromId { get; set; }

    public string? fromName { get; set; }

    public Action? onRequestRemoved { get; set; }
}
