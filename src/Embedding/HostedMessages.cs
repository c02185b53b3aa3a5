using System.Text.Json.Nodes;

namespace Kestrune.Embedding;

/// <summary>Loads messages for the player from the message service, and hands them to the host.</summary>
/// <param name="host">Keeps the messages.</param>
/// <param name="imsHost">The address of the service.</param>
public sealed class HostedMessages(IIMSGameAdapter host, string imsHost)
{
    private const string REST_IMS_ENDPOINT = "ims";

    private readonly QuillmarRestClient _imsRestClient = new(imsHost);

    /// <param name="missingGems">How many gems the player lacks for what they wanted.</param>
    public async IPromise Request(string eventID, int missingGems)
    {
        var response = await _imsRestClient.SendRequest(
            REST_IMS_ENDPOINT,
            new JsonObject { ["eId"] = eventID, ["mSRv"] = $"{missingGems}" },
            signRequest: true,
            customLoginToken: GameAdapter.Instance?.GetLoginToken()
        );
        if (response is not { Success: true } || response.JsonNode?["ims"] is not JsonObject message)
            throw new KeyNotFoundException($"There is no message for {eventID}.");
        host.AddIMSEvent(message);
    }
}
