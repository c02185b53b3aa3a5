using System.Text.Json.Nodes;

namespace Kestrune.LocalServer;

/// <summary>Tells clients which messages to show on which occasion, and what the store sells.</summary>
internal sealed class MessageDesk(Store store, MessagePlan plan, TimeProvider time)
{
    private const int Login = 1;
    private const int EndOfGame = 2;
    private const int BackInLobby = 11;
    private const int ShowPopups = 1;
    private const int ShowBanners = 2;

    public void Register(ApiTable api) =>
        api.Add(
            "ims",
            (request, session) =>
            {
                var reply = ApiTable.Success();
                reply["ims"] = session is null ? Nothing() : Messages(session.PlayerId, (int?)request["eId"]);
                return reply;
            }
        );

    private static JsonObject Nothing() => new() { ["iZMp"] = new JsonArray(), ["evs"] = new JsonObject() };

    /// <summary>All that holds for a player now. What he has been shown once isn't shown by itself again.</summary>
    public JsonObject Messages(long player, int? occasion) =>
        store.Do(work =>
        {
            var (account, now) = (Accounts.Read(work, player), time.GetUtcNow());
            var (zones, gone) = (new JsonObject(), new JsonArray());
            var occasions = new SortedDictionary<int, JsonArray>();
            var banners = new JsonArray();
            foreach (var message in plan.Messages)
            {
                var bought = work.FindKey($"count {message.Offer.Counter(player)}") ?? 0;
                if (!message.IsFor(account, bought, now))
                {
                    gone.Add(message.Id);
                    gone.Add(message.BannerId);
                    continue;
                }
                zones[message.Id] = message.Popup(account, bought, now);
                if (message.Banner != "")
                {
                    zones[message.BannerId] = message.BannerZone(account, now);
                    banners.Add(message.BannerId);
                }
                if (message.Trigger == 0 || (message.Trigger == BackInLobby && occasion != EndOfGame))
                    continue;
                if (!message.Once || work.AddKey($"shown {message.Id} to {player}", 0))
                {
                    if (!occasions.TryGetValue(message.Trigger, out var popups))
                        occasions[message.Trigger] = popups = [];
                    popups.Add(message.Id);
                }
            }
            var events = new JsonObject { [$"{Login}"] = Event(ShowBanners, banners) };
            foreach (var (trigger, popups) in occasions)
                events[$"{trigger}"] = Event(ShowPopups, popups);
            return new JsonObject
            {
                ["bPe"] = Cashier(),
                ["iZMp"] = zones,
                ["rIZs"] = gone,
                ["evs"] = events,
            };
        });

    private static JsonObject Event(int decision, JsonArray zones) =>
        new() { ["des"] = new JsonArray(new JsonObject { ["id"] = decision, ["iZs"] = zones }) };

    private JsonObject Cashier() =>
        new()
        {
            ["tId"] = "Z1",
            ["ver"] = "1",
            ["mDa"] = "cashier",
            ["pks"] = new JsonArray([
                .. plan.Packages.Select(package => new JsonObject
                {
                    ["pId"] = package.Id,
                    ["aSd"] = package.ExternalId,
                    ["cot"] = package.Price,
                    ["pMe"] = package.More,
                    ["tag"] = package.Tag,
                    ["gLt"] = package.GoodsJson(),
                    ["aVe"] = package.ActionValue(),
                }),
            ]),
        };
}
