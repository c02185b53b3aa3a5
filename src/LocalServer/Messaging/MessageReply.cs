using System.Text.Json.Nodes;

namespace Kestrune.LocalServer;

/// <summary>
/// The reply to a client that asks for its messages: the messages by their names, and what the client does on which occasion.
/// </summary>
/// <param name="Occasion">The occasion on which the client asks; null for none.</param>
/// <param name="Now">The present time, which developers can move for a player.</param>
/// <param name="Impressions">Knows which messages the player has seen.</param>
internal sealed record MessageReply(int? Occasion, DateTimeOffset Now, Impressions Impressions)
{
    private const int Login = 1;
    private const int EndOfGame = 2;
    private const int ShowPopups = 1;
    private const int ShowBanners = 2;

    /// <summary>An occasion that only developers cause.</summary>
    private const int Rehearsed = 99;

    private readonly JsonObject _zones = [];
    private readonly JsonArray _gone = [];
    private readonly JsonArray _banners = [];
    private readonly JsonArray _plans = [];
    private readonly SortedDictionary<int, JsonArray> _popups = [];
    private readonly SortedDictionary<int, JsonArray> _decisions = [];

    /// <summary>The occasion when the player is back in the lobby after a game.</summary>
    public const int BackInLobby = 11;

    /// <summary>The occasion when the player has collected the prize of the free wheel.</summary>
    public const int FreeWheel = 23;

    /// <summary>The occasion when the player has bought a package without a game of luck in the store.</summary>
    public const int Deposit = 5;

    /// <summary>
    /// Whether one more message can open by itself on this occasion; false for 0. After a game, only one message opens.
    /// </summary>
    public bool IsHeard(int occasion) =>
        occasion switch
        {
            0 => false,
            BackInLobby => Occasion == EndOfGame && !Opens(occasion),
            Deposit => Occasion == Deposit,
            _ => true,
        };

    /// <summary>Whether some message already stands at this place.</summary>
    public bool HasPlace(string place) => _zones.Any(zone => (string?)zone.Value!["lon"] == place);

    public void Add(string id, JsonObject zone) => _zones[id] = zone;

    public void AddBanner(string id, JsonObject zone)
    {
        _zones[id] = zone;
        _banners.Add(id);
    }

    /// <summary>Makes the client remove messages that it may still have.</summary>
    public void Remove(params IEnumerable<string> ids)
    {
        foreach (var id in ids)
            _gone.Add(id);
    }

    /// <summary>Adds the plan of a feature whose offers clients show among the messages.</summary>
    public void AddPlan(JsonObject plan) => _plans.Add(plan);

    /// <summary>Makes the client open a message's popup on an occasion.</summary>
    public void Show(int occasion, string id) => At(_popups, occasion).Add(id);

    /// <summary>Makes the client carry out a decision on an occasion, such as opening a feature's offer.</summary>
    public void Decide(int occasion, int decision, JsonObject value) =>
        At(_decisions, occasion)
            .Add(new JsonObject { ["id"] = decision, ["vas"] = new JsonArray(value.ToJsonString()) });

    /// <summary>Adds what a developer has chosen to see.</summary>
    /// <param name="end">
    /// The new end of the messages that have one: while the developer sees another date, their own would be wrong for the client.
    /// </param>
    public void Add(Rehearsal rehearsal, DateTimeOffset end)
    {
        foreach (var (_, zone) in _zones)
            if (zone!["vLt"] is { } limit)
                limit["exs"] = end.ToUnixTimeSeconds();
        if (rehearsal.Banner is { } banner)
            AddBanner("rehearsal", banner.DeepClone().AsObject());
        if (rehearsal.Decision is { } decision)
            At(_decisions, Rehearsed).Add(decision.DeepClone());
    }

    /// <summary>
    /// Makes the client forget what an earlier reply has let open in the lobby. After a rematch, the player comes back from two
    /// games at once.
    /// </summary>
    public void ReplaceLobby()
    {
        if (Occasion == EndOfGame)
            At(_decisions, BackInLobby);
    }

    public JsonObject Write(JsonObject cashier)
    {
        At(_decisions, Login).Add(new JsonObject { ["id"] = ShowBanners, ["iZs"] = _banners });
        // The player would otherwise get two offers without a game between them.
        if (Opens(BackInLobby) || Opens(Deposit))
            _popups.Remove(FreeWheel);
        // Clients keep an occasion that a reply leaves out, and would go on showing an offer that isn't allowed any more.
        At(_decisions, FreeWheel);
        foreach (var (occasion, popups) in _popups)
            At(_decisions, occasion).Insert(0, new JsonObject { ["id"] = ShowPopups, ["iZs"] = popups });
        var events = new JsonObject();
        foreach (var (occasion, decisions) in _decisions)
            events[$"{occasion}"] = new JsonObject { ["des"] = decisions };
        return new()
        {
            ["bPe"] = cashier,
            ["iZMp"] = _zones,
            ["rIZs"] = _gone,
            ["evs"] = events,
            ["fes"] = _plans,
        };
    }

    /// <summary>Whether a popup or a feature's offer opens by itself on this occasion.</summary>
    private bool Opens(int occasion) => _popups.ContainsKey(occasion) || _decisions.ContainsKey(occasion);

    private static JsonArray At(SortedDictionary<int, JsonArray> lists, int occasion) =>
        lists.TryGetValue(occasion, out var list) ? list : lists[occasion] = [];
}
