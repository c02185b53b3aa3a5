namespace Kestrune.Client.Social;

/// <summary>A friend whose gifts wait to be collected.</summary>
public class RequestModel
{
    public string? fromId { get; set; }

    public string? fromName { get; set; }

    public Action? onRequestRemoved { get; set; }
}
