namespace Kestrune.Client.Messaging;

/// <summary>Knows where to tell that a message was seen or clicked.</summary>
public sealed class TrackingImpressionsController
{
    public static TrackingImpressionsController instance =>
        Scene.Current.Single(() => new TrackingImpressionsController());

    public string? impressionUrl { get; private set; }

    public string? clickUrl { get; private set; }

    public void Init(string? impressionAddress, string? clickAddress)
    {
        impressionUrl = impressionAddress;
        clickUrl = clickAddress;
    }
}
