namespace Kestrune.Client.Messaging;

/// <summary>Takes the messages that a reply brings.</summary>
public interface IIMSController
{
    /// <summary>Names of packages at the store that takes the money, by their own ids.</summary>
    Dictionary<string, string> PackageIds { get; }

    /// <param name="id">Another message of this id gives way.</param>
    /// <param name="zone">Null when the service describes nothing that could be shown.</param>
    void AddIZone(string id, IMSInteractionZone? zone);

    void RemoveIzoneFromMap(string id);

    void AddBannerByLocation(IMSInteractionZone zone);

    bool IsBuyAction(int actionId);
}
