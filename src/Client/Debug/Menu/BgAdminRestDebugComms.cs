/*
 * Turns each account cheat into a JSON request that goes through Send, which adds a path prefix
 * and a command key and logs both what is sent and any failure. The callback passed as accepted
 * runs only once the server has accepted the request, so callers put their local changes there,
 * such as a new balance or a fresh login. Cheats without a callback change nothing in the client.
 */
using System.Text.Json.Nodes;

namespace Kestrune.Client.Debug;

/// <summary>Asks the server to change the player's account, for the cheats of developers.</summary>
public sealed class BgAdminRestDebugComms(string host)
{
    private const string COMMAND_INVENTORY_PREFIX = "admin/inventory";
    private const string COMMAND_LEVEL_PREFIX = "admin/level";
    private const string COMMAND_BONUS_PREFIX = "admin/bonus";
    private const string COMMAND_SLOTS_PREFIX = "admin/slots";

    public void SetGemsBalance(long balance, Action accepted) =>
        Send(COMMAND_INVENTORY_PREFIX, "setGemsBalance", new() { ["quy"] = balance }, accepted);

    /// <summary>
    /// The balance is sent as given. AdminInventoryTester limits only the client's copy: for -5 the
    /// request carries -5, while the player's local balance becomes 0.
    /// </summary>
    public void SetCoinsBalance(long balance, Action accepted) =>
        Send(COMMAND_INVENTORY_PREFIX, "setCoinsBalance", new() { ["quy"] = balance }, accepted);

    public void GiveGoods(string code, int quantity, int id, Action accepted) =>
        Send(
            COMMAND_INVENTORY_PREFIX,
            "giveGoods",
            new()
            {
                ["code"] = code,
                ["quantity"] = quantity,
                ["id"] = id,
            },
            accepted
        );

    /// <summary>
    /// Takes no callback, so an accepted request leaves no trace in the client; only a refusal is
    /// logged.
    /// </summary>
    public void StartBooster(int feature) =>
        Send(COMMAND_INVENTORY_PREFIX, "startBooster", new() { ["feature"] = feature });

    public void SetLevel(int level, Action accepted) =>
        Send(COMMAND_LEVEL_PREFIX, "setLevel", new() { ["level"] = level }, accepted);

    public void SetXp(int xp, Action accepted) => Send(COMMAND_LEVEL_PREFIX, "setXp", new() { ["xp"] = xp }, accepted);

    public void SetUvs(int uvsLevel, Action accepted) =>
        Send(COMMAND_LEVEL_PREFIX, "setUvsLevel", new() { ["uvsLevel"] = uvsLevel }, accepted);

    public void SetGpsLevel(int gpsLevel, Action accepted) =>
        Send(COMMAND_LEVEL_PREFIX, "setGpsLevel", new() { ["gpsLevel"] = gpsLevel }, accepted);

    public void SetHourlyBonus(int hourlyStageId) =>
        Send(COMMAND_BONUS_PREFIX, "setHourlyBonusStage", new() { ["hourlyStageId"] = hourlyStageId });

    public void SetHourlyBonusTime(int seconds) =>
        Send(COMMAND_BONUS_PREFIX, "setHourlyBonusTime", new() { ["seconds"] = seconds });

    public void SetFreeSlotGames(int games) => Send(COMMAND_SLOTS_PREFIX, "setFreeGames", new() { ["games"] = games });

    /// <summary>Sends a request. A failure is only logged.</summary>
    private void Send(string commandPrefix, string commandKey, JsonObject outgoingData, Action? accepted = null)
    {
        Bg.Report(
            $"requested data :  {outgoingData.ToJsonString()} command prefix : {commandPrefix} command key : {commandKey}"
        );
        // Each request has its own client, which must live until the answer has arrived. It is
        // therefore disposed in Finally and not at the end of this method.
        var client = new QuillmarRestClient(host);
        client
            .SendRequest(
                commandKey,
                outgoingData,
                (isAccepted, answer) =>
                {
                    if (isAccepted)
                        accepted?.Invoke();
                    else
                        Bg.ReportError($"failed to retrieve data from rest command : {GetErrorMessage(answer)}");
                },
                signRequest: true,
                commandPrefix
            )
            .Finally(client.Dispose)
            .Done();
    }

    /// <summary>
    /// The cast gives null both when there is no answer and when the answer lacks eNr, so both get
    /// the first text. A number without its own case, such as 7, ends in the last one, which prints
    /// it.
    /// </summary>
    private static string GetErrorMessage(JsonNode? answer) =>
        (int?)answer?["eNr"] switch
        {
            null => "Quillmar Server response is null.",
            1 => "Quillmar Server returned 'INTERNAL_SERVER_ERROR",
            2 => "Quillmar Server returned 'INFRA_S2S_FAILURE",
            3 => "Quillmar Server returned 'INVALID_REQUEST",
            var status => $"Quillmar Server returned error status {status} which is unfamiliar to the client.",
        };
}
