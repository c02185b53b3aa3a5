using System.Text.Json.Nodes;

namespace Kestrune.LocalServer;

/// <summary>Tells clients which messages to show on which occasion and what the store sells, and hands out gifts.</summary>
internal sealed class MessageDesk(Store store, MessagePlan plan, Impressions impressions, TimeProvider time)
{
    private const int Login = 1;
    private const int EndOfGame = 2;
    private const int BackInLobby = 11;
    private const int ShowPopups = 1;
    private const int ShowBanners = 2;
    private const int NothingToGive = 20;

    public void Register(ApiTable api)
    {
        api.Add(
            "ims",
            (request, session) =>
            {
                var reply = ApiTable.Success();
                reply["ims"] = session is null ? Nothing() : Messages(session.PlayerId, (int?)request["eId"]);
                return reply;
            }
        );
        api.Add("getDiyOffer", (request, _) => FindBundle(request));
        api.Add(
            "claimDynamicBonus",
            (request, session) =>
                session is null
                    ? ApiTable.Refusal(NothingToGive)
                    : Claim(session.PlayerId, request["aVe"]?["vae"]?.ToString() ?? "")
        );
    }

    /// <summary>What the bundle is called that the player has put together.</summary>
    private JsonObject FindBundle(JsonObject request)
    {
        var message = Array.Find(plan.Messages, message => message.Id == (string?)request["mDa"]);
        var options = (request["cOs"] as JsonArray ?? []).Select(option => (int)option!).ToArray();
        if (message?.Offers[0].With(options) is not { } bundle)
            return ApiTable.Refusal(NothingToGive);
        var reply = ApiTable.Success();
        reply["aVe"] = bundle.ActionValue();
        return reply;
    }

    /// <summary>All that holds for a player now. What he has seen once isn't shown by itself again.</summary>
    public JsonObject Messages(long player, int? occasion) =>
        store.Do(work =>
        {
            var (account, now) = (Accounts.Read(work, player), time.GetUtcNow());
            var (zones, gone, banners) = (new JsonObject(), new JsonArray(), new JsonArray());
            var occasions = new SortedDictionary<int, JsonArray>();
            foreach (var message in plan.Messages.Select(message => message.At(now)))
            {
                var taken = message.CountTaken(work, player);
                if (!message.IsFor(account, now) || message.Step(taken, now) is null)
                {
                    gone.Add(message.Id);
                    gone.Add(message.BannerId);
                    continue;
                }
                var popup = message.Popup(account, taken, now);
                if (message.Once)
                    impressions.AskFor(popup, message.Id, player);
                zones[message.Id] = popup;
                if (message.Banner != "")
                {
                    zones[message.BannerId] = message.BannerZone(account, now);
                    banners.Add(message.BannerId);
                }
                if (message.Trigger == 0 || (message.Trigger == BackInLobby && occasion != EndOfGame))
                    continue;
                if (!message.Once || !Impressions.HasSeen(work, player, message.Id))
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
                ["bPe"] = Cashier(account),
                ["iZMp"] = zones,
                ["rIZs"] = gone,
                ["evs"] = events,
            };
        });

    /// <summary>Gives what a message or a feature offers for nothing, if the player has come to it.</summary>
    private JsonObject Claim(long player, string id)
    {
        var given = store.Do(work =>
        {
            var now = time.GetUtcNow();
            if (Array.Find(plan.Others, package => package.Id == id && package.Price == 0) is { } free)
                return plan.IsForSale(work, player, free, now) ? free with { Goods = free.GiveTo(work, player) } : null;
            var message = plan
                .Messages.Select(message => message.At(now))
                .FirstOrDefault(message => message.Offers.Any(offer => offer.Id == id));
            if (message == null || !message.IsFor(Accounts.Read(work, player), now))
                return null;
            var taken = message.CountTaken(work, player);
            var place = Array.FindIndex(message.Offers, offer => offer.Id == id);
            if (message.Offers[place] is not { Price: 0 } gift || !message.IsOpen(place, taken, now))
                return null;
            if (!Accounts.Settle(work, $"gift {id} of {player}, {taken[place]}"))
                return null;
            gift = gift.At(gift.Turn());
            gift.GiveTo(work, player);
            work.Count(gift.Counter(player));
            return gift;
        });
        if (given == null)
            return ApiTable.Refusal(NothingToGive);
        var reply = ApiTable.Success();
        reply["ims"] = Messages(player, null);
        reply["rGs"] = given.GoodsJson();
        reply["cBe"] = store.Do(work => Accounts.Read(work, player)).Coins;
        return reply;
    }

    private static JsonObject Nothing() => new() { ["iZMp"] = new JsonArray(), ["evs"] = new JsonObject() };

    private static JsonObject Event(int decision, JsonArray zones) =>
        new() { ["des"] = new JsonArray(new JsonObject { ["id"] = decision, ["iZs"] = zones }) };

    private JsonObject Cashier(Account account) =>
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
                    ["gLt"] = package.For(account).GoodsJson(),
                    ["aVe"] = package.ActionValue(),
                }),
            ]),
        };
}
