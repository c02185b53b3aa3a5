using System.Text;
using System.Text.Json.Nodes;

namespace Kestrune.Client.Messaging;

/// <summary>Sends requests to the message service, and reads its replies.</summary>
public partial class BgIMSController
{
    private const int MostAttempts = 3;

    /// <summary>The seconds between two attempts to send a claim.</summary>
    private const float PauseBetweenAttempts = 1.5f;

    /// <summary>The ids of the claims that have no reply yet, by their content.</summary>
    private readonly Dictionary<string, string> _unheard = [];

    /// <summary>For each pending request for events, the ids of the messages that other replies have removed meanwhile.</summary>
    private readonly List<HashSet<string>> _goneMeanwhile = [];

    /// <summary>Sends the client's log to the message service, when something has failed or the player asks for it.</summary>
    public IPromise SendLog(
        int reason,
        string description,
        string msg,
        string currentState,
        string currentPopup,
        string log
    ) =>
        SendPostRequestAsync(
                "saveLog",
                new JsonObject
                {
                    ["aVn"] = Bg.consts.version.code,
                    ["plm"] = (int)Bg.M.device.platformId,
                    ["uId"] = Bg.M.player.user_id,
                    ["uvs"] = Bg.M.player.uvsLevel,
                    ["lel"] = Bg.M.player.level,
                    ["tId"] = reason == 0 ? "ErrorLog" : "UserRequestedLog",
                    ["den"] = description,
                    ["msg"] = msg,
                    ["cSe"] = currentState,
                    ["cPp"] = currentPopup,
                    ["lDa"] = log,
                },
                isLogged: false
            )
            .ToPromise();

    /// <summary>Asks for a code that lets the player into the web store once, and calls back when it has come.</summary>
    public IPromise SendGetExternalStoreToken(Action callback) =>
        SendPostRequestAsync("getExternalStoreToken", [], isLogged: false)
            .Then(reply =>
            {
                if (!reply.Text("sts").Equals("s", StringComparison.OrdinalIgnoreCase))
                    return;
                Bg.M.lobby.externalStoreCode = reply.Text("ton");
                callback();
            })
            .Catch(error => Bg.ReportError($"getExternalStoreToken error:{error.Message}"));

    /// <summary>Tells the service which device the player uses. Nothing waits for the answer.</summary>
    public IPromise SendUpdateExternalTracking() =>
        SendPostRequestAsync(
                "updateExternalTracking",
                new JsonObject
                {
                    ["dId"] = Bg.M.device.deviceId,
                    ["eTSs"] = (int)Bg.C.tracker.GetIDFAStatus(),
                    ["aId"] = Bg.M.device.advertiserId,
                },
                isLogged: false
            )
            .Then(reply => Bg.Report($"SendUpdateExternalTracking done. json:{reply}"))
            .Catch(error => Bg.Report($"SendUpdateExternalTracking error:{error.Message}"));

    /// <summary>Tells the service what an advert is worth. Nothing waits for the answer.</summary>
    /// <param name="adType">"RV" for an advert with a reward, "I" for one that comes by itself.</param>
    /// <param name="revenue">The revenue in dollars.</param>
    /// <param name="percision">How exactly the revenue is known, as a number; 0 when the network doesn't say.</param>
    public IPromise SendAdsData(string adType, double revenue, int percision) =>
        SendPostRequestAsync(
                "saveAdsData",
                new JsonObject
                {
                    ["tye"] = adType,
                    ["pRe"] = revenue,
                    ["ePe"] = percision,
                }
            )
            .Then(reply => Bg.Report($"SendAdsData done. json:{reply}"))
            .Catch(error => Bg.ReportError($"SendAdsData error:{error.Message}"));

    /// <summary>Deletes the player's account for good. Rejected when the server refuses, or can't be asked.</summary>
    public IPromise SendRevokeUser()
    {
        var request = new JsonObject();
        if (Bg.C.apple.AppleData is { SignedIn: true } apple)
        {
            request["iTn"] = Encoding.UTF8.GetString(apple.IdentityToken);
            request["aCe"] = Encoding.UTF8.GetString(apple.AuthorizationCode);
        }
        return SendPostRequestAsync("revokeUser", request, isLogged: false)
            .Then(reply =>
            {
                if (reply.Text("status") != "s")
                    throw new RejectedException("SendRevokeUser failed at server");
            });
    }

    /// <summary>
    /// Reads the store, messages, plans and events from a reply of the message service. Events come last, since their
    /// listeners need the rest.
    /// </summary>
    /// <param name="gone">
    /// The ids of messages that other replies have removed meanwhile, and that this reply may still bring.
    /// </param>
    public void ParseImsResponse(JsonObject reply, IReadOnlySet<string>? gone = null)
    {
        var block = reply["ims"] as JsonObject ?? throw new FormatException("the reply has no messages");
        if (new BgModelParser().ParseCashier(block["bPe"] == null ? null : block.Object("bPe")) is { } cashier)
            Bg.M.cashier = cashier;
        if (!block.ContainsKey("iZMp"))
            throw new FormatException("the reply has no \"iZMp\"");
        if (block["iZMp"] is JsonObject zones)
        {
            foreach (var id in gone ?? new HashSet<string>())
                zones.Remove(id);
            IMSModelParser.ParseIzonesMap(imsHandler, zones);
        }
        foreach (var zone in imsHandler.GetIZones(block.Texts("rIZs")))
            _goneMeanwhile.ForEach(others => others.Add(zone.Id));
        IMSModelParser.RemoveIzonesFromMap(imsHandler, block.Array("rIZs"));
        try
        {
            Bg.C.imsFeatures.ParseFeaturesData(block.Array("fes"));
        }
        catch (Exception error)
        {
            // The old plans stay, and the rest of the reply is read.
            Bg.HandleError("Error parsing feature plans", error);
        }
        imsHandler.ParseEvents(block.Object("evs"));
    }

    /// <summary>Signs a request and sends it once.</summary>
    /// <returns>The part of the reply that has the name of the command.</returns>
    internal static IPromise<JsonObject> SendPostRequestAsync(string cmd, JsonObject paramsJson, bool isLogged = true)
    {
        var address = Bg.M.comms.url.imsApi + cmd;
        var body = paramsJson.ToString();
        var time = Now.Miliseconds;
        if (isLogged)
            Bg.Report($"SEND IMS Command url:{address} json:{body}");
        return PostTools
            .PostJson(
                address,
                body,
                new Dictionary<string, string>
                {
                    ["Auth-Token"] = Bg.M.player.token,
                    ["utp"] = $"{time}",
                    ["Digest"] = RequestSignature.Create(body, time),
                }
            )
            .Then(text =>
            {
                if (isLogged)
                    Bg.Report($"RECEIVED IMS Response. url:{address} rawResponse:{text}");
                return JsonNode.Parse(text)?[cmd] as JsonObject
                    ?? throw new FormatException($"the answer has no \"{cmd}\"");
            });
    }

    /// <summary>
    /// Sends a request that gives the player something. When the reply is lost, the request is repeated with the same id, so that
    /// the player gets the goods only once.
    /// </summary>
    private async IPromise<JsonObject> ClaimAsync(string cmd, JsonObject paramsJson)
    {
        var claim = $"{cmd} {paramsJson}";
        paramsJson["rId"] = _unheard.TryGetValue(claim, out var name) ? name : _unheard[claim] = $"{Guid.NewGuid()}";
        var login = Bg.M.player.logins;
        for (var attempt = 1; ; attempt++)
            try
            {
                // The server forgets its replies at a new login, and would carry out a repeated request once more.
                var reply = Bg.M.player.logins == login ? await SendPostRequestAsync(cmd, paramsJson) : null;
                _unheard.Remove(claim);
                return reply != null && Bg.M.player.logins == login
                    ? reply
                    : throw new RejectedException($"{cmd}: what it gave was told with another login");
            }
            catch (HttpRequestException error) when (error.StatusCode == null && attempt < MostAttempts)
            {
                await Promise.Delay(PauseBetweenAttempts);
            }
    }

    private static JsonObject GetImsRequestData(int eventId)
    {
        var player = Bg.M.player;
        return new()
        {
            ["eId"] = eventId,
            ["cBe"] = player.balance,
            ["lel"] = player.level,
            ["wIRs"] = player.numWinRow,
            ["lIRs"] = player.numLooseRow,
            ["nGSn"] = player.numGamesInSession,
            ["dFRd"] = (long)player.daysFromRegistration,
            ["iLp"] = player.isLeveledUp,
        };
    }
}
