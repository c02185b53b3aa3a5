namespace Kestrune.Client.Messaging;

/// <summary>Takes the messages that a reply brings.</summary>
public interface IIMSController
{
    /// <summary>The names of packages at the store that takes the money, by the packages' own ids.</summary>
    Dictionary<string, string> PackageIds { get; }

    /// <param name="id">The id of the message; an earlier message with this id is replaced.</param>
    /// <param name="zone">The message; null only removes the earlier one.</param>
    void AddIZone(string id, IMSInteractionZone? zone);

    void RemoveIzoneFromMap(string id);

    void AddBannerByLocation(IMSInteractionZone zone);

    bool IsBuyAction(int actionId);
}
