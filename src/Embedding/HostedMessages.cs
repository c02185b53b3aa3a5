using System.Text.Json.Nodes;

namespace Kestrune.Embedding;

/// <summary>Asks the message service for what it has to say on an occasion. The host keeps the answer.</summary>
/// <param name="host">Has the messages.</param>
/// <param name="imsHost">The address of the service.</param>
public sealed class HostedMessages(IIMSGameAdapter host, string imsHost)
{
    private const string REST_IMS_ENDPOINT = "ims";

    private readonly QuillmarRestClient _imsRestClient = new(imsHost);

    /// <param name="missingGems">What the player would need more.</param>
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
