using System.Text.Json.Nodes;

namespace Kestrune.LocalServer;

/// <summary>All that a client is told at once: messages by their names, and when they show.</summary>
/// <param name="Occasion">Why the client asks; none when it didn't.</param>
/// <param name="Now">The present time.</param>
/// <param name="Impressions">Knows what the player has seen.</param>
internal sealed record MessageReply(int? Occasion, DateTimeOffset Now, Impressions Impressions)
{
    private const int Login = 1;
    private const int EndOfGame = 2;
    private const int ShowPopups = 1;
    private const int ShowBanners = 2;

    /// <summary>Happens only to developers.</summary>
    private const int Rehearsed = 99;

    private readonly JsonObject _zones = [];
    private readonly JsonArray _gone = [];
    private readonly JsonArray _banners = [];
    private readonly JsonArray _plans = [];
    private readonly SortedDictionary<int, JsonArray> _popups = [];
    private readonly SortedDictionary<int, JsonArray> _decisions = [];

    /// <summary>The player is in the lobby, after a game.</summary>
    public const int BackInLobby = 11;

    /// <summary>The player has bought something in the store.</summary>
    public const int Deposit = 5;

    /// <summary>
    /// Whether something is said on an occasion: nobody is greeted in the lobby unless he comes from a game, and then with one thing
    /// only; the others wait for the next time. Only who has been in the store hears more after his purchase.
    /// </summary>
    public bool IsHeard(int occasion) =>
        occasion switch
        {
            0 => false,
            BackInLobby => Occasion == EndOfGame && !_popups.ContainsKey(occasion) && !_decisions.ContainsKey(occasion),
            Deposit => Occasion == Deposit,
            _ => true,
        };

    /// <summary>Whether the player has been told of something that stands in this place.</summary>
    public bool HasPlace(string place) => _zones.Any(zone => (string?)zone.Value!["lon"] == place);

    public void Add(string id, JsonObject zone) => _zones[id] = zone;

    public void AddBanner(string id, JsonObject zone)
    {
        _zones[id] = zone;
        _banners.Add(id);
    }

    /// <summary>Takes back what may have been there.</summary>
    public void Remove(params IEnumerable<string> ids)
    {
        foreach (var id in ids)
            _gone.Add(id);
    }

    /// <summary>A plan of the client's own features.</summary>
    public void AddPlan(JsonObject plan) => _plans.Add(plan);

    /// <summary>Shows a message on an occasion.</summary>
    public void Show(int occasion, string id) => At(_popups, occasion).Add(id);

    /// <summary>Opens something else on an occasion.</summary>
    public void Decide(int occasion, int decision, JsonObject value) =>
        At(_decisions, occasion)
            .Add(new JsonObject { ["id"] = decision, ["vas"] = new JsonArray(value.ToJsonString()) });

    /// <summary>What a developer wants to see.</summary>
    /// <param name="end">What ends on another day would have ended, or would never end, by the client's clock.</param>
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

    public JsonObject Write(JsonObject cashier)
    {
        At(_decisions, Login).Add(new JsonObject { ["id"] = ShowBanners, ["iZs"] = _banners });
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

    private static JsonArray At(SortedDictionary<int, JsonArray> lists, int occasion) =>
        lists.TryGetValue(occasion, out var list) ? list : lists[occasion] = [];
}
