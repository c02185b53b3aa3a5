using System.Text.Json.Nodes;

namespace Kestrune.Client.Messaging;

/// <summary>In-app messages: which offers show on which triggers.</summary>
public class BgIMSController
{
    public const int IMS_LOGIN_EVENT_ID = 1;
    public const int TRIGGER_END_GAME = 2;
    public const int EVENT_MEGA_BONUS = 23;
    public const int EVENT_HOURLY_BONUS = 24;

    private readonly CallbackMap<int, int> _triggers = new();

    /// <summary>Calls back when the trigger fires next.</summary>
    public void OnEventTriggered(int triggerId, Action<int> callback) => _triggers.AddCallback(triggerId, callback);

    /// <returns>Whether anything came of it.</returns>
    public bool TriggerEvent(int triggerId, bool deleteAfterTriggering = false, List<int>? excludeDecisionIds = null) =>
        _triggers.Invoke(triggerId, triggerId);

    /// <summary>Resolves when the messages of an event have arrived.</summary>
    public IPromise RequestEventData(int eventId, JsonObject? parameters = null) => Promise.Resolved();

    /// <summary>Fetches what is to be shown at the end of a game, and shows it.</summary>
    public IPromise HandleEndGameEvent() =>
        RequestEventData(TRIGGER_END_GAME).Then(() => TriggerEvent(TRIGGER_END_GAME, true)).ToPromise();

    /// <summary>The picture that the messages have under a name; none so far.</summary>
    public IPromise<Sprite?> LoadBannerVisual(string name) => Promise.Resolved<Sprite?>(null);

    /// <summary>Sends a report beside the one that the error controller posts.</summary>
    public IPromise SendLog(
        int reason,
        string description,
        string msg,
        string currentState,
        string currentPopup,
        string log
    ) =>
        PostTools.PostJson(
            $"{Bg.M.comms.url.imsApi}saveLog",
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
            }
        );

    public void ShowCashier() => Bg.C.store.ShowCashier();

    /// <summary>The player wants to play for more than he has.</summary>
    public void HandleInsufficiantBalanceEvent(long bet, bool fifo) =>
        Bg.C.store.OpenInsufficiantFundsPopup(bet, fifo, removeCurrent: true);
}
