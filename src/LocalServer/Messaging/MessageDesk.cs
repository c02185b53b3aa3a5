using System.Text.Json.Nodes;
using Kestrune.LocalServer.Features;

namespace Kestrune.LocalServer;

/// <summary>
/// Tells clients which messages to show on which occasion and what the store sells. Hands out gifts, and exchanges goods.
/// </summary>
internal sealed class MessageDesk(
    Store store,
    MessagePlan plan,
    Impressions impressions,
    TimeProvider time,
    IReadOnlyCollection<IMessenger> messengers
)
{
    private const int NothingToGive = 20;

    /// <summary>The place for a message beside the packages of the store.</summary>
    private const string InStore = "L4";

    public void Register(ApiTable api)
    {
        api.Add(
            "ims",
            (request, session) =>
            {
                // Some clients write the number as text.
                int? occasion = int.TryParse(request["eId"]?.ToString(), out var id) ? id : null;
                return ApiTable.Success(("ims", session is null ? Nothing() : Messages(session.PlayerId, occasion)));
            }
        );
        api.Add("getDiyOffer", (request, _) => FindBundle(request));
        api.AddOnce(
            "claimDynamicBonus",
            (request, session) =>
                session is null
                    ? ApiTable.Refusal(NothingToGive)
                    : Claim(session.PlayerId, request["aVe"]?["vae"]?.ToString() ?? "")
        );
        api.AddOnce(
            "imsExchange",
            (request, session) =>
                session is null
                    ? ApiTable.Refusal(NothingToGive)
                    : Exchange(session.PlayerId, request["aVe"]?["vae"]?.ToString() ?? "")
        );
    }

    /// <summary>Returns the name of the bundle that the player has put together.</summary>
    private JsonObject FindBundle(JsonObject request)
    {
        var offer = plan.FindPackage((string?)request["mDa"] ?? "");
        var options = (request["cOs"] as JsonArray ?? []).Select(option => (int)option!).ToArray();
        return offer?.With(options) is { } bundle
            ? ApiTable.Success(("aVe", bundle.ActionValue()))
            : ApiTable.Refusal(NothingToGive);
    }

    /// <summary>The reply with all messages that a player has now, and with what opens by itself on which occasion.</summary>
    public JsonObject Messages(long player, int? occasion) =>
        store.Do(work =>
        {
            var account = Accounts.Read(work, player);
            var now = plan.Rehearsals.DateOf(player, time.GetUtcNow());
            var reply = new MessageReply(occasion, now, impressions);
            foreach (var message in plan.Messages)
                Add(work, account, message.At(now), reply);
            foreach (var messenger in messengers)
                messenger.AddMessages(work, account, reply);
            // What a won game has let open may ask for money, which isn't welcome after a lost rematch.
            if (account.Games.Streak == 0)
                reply.ReplaceLobby();
            if (plan.Rehearsals.Of(player) is { } rehearsal)
                reply.Add(rehearsal, time.GetUtcNow().AddDays(1));
            return reply.Write(Cashier(account, reply.HasPlace(InStore)));
        });

    private void Add(Transaction work, Account account, Message message, MessageReply reply)
    {
        var isKnown = IsKnown(work, account, message);
        message = message.For(account);
        var taken = message.CountTaken(work, account, reply.Now);
        if (!plan.IsFor(message, account, reply.Now) || message.Step(taken, reply.Now) is null)
        {
            reply.Remove(message.ZoneIds);
            return;
        }
        if (message.Month != 0)
            foreach (var (id, day) in message.DayZones(taken))
                reply.Add(id, day!.AsObject());
        else
        {
            var popup = message.Popup(account, taken, reply.Now);
            if (message.Once || message.Trigger == MessageReply.FreeWheel)
                impressions.AskFor(popup, message.ShownName, account.Id);
            reply.Add(message.Id, popup);
        }
        if (message.Banner != "")
            reply.AddBanner(message.BannerId, message.BannerZone(account, taken, reply.Now));
        // A gift opens again for players who have closed it without taking it.
        var isOver =
            isKnown
            || message is { Once: true, IsGift: false } && Impressions.HasSeen(work, account.Id, message.ShownName);
        if (reply.IsHeard(message.Trigger) && !isOver && Tact.Allows(work, account, message, reply.Now))
            reply.Show(message.Trigger, message.Id);
    }

    /// <summary>Whether the player already knows what the message invites to.</summary>
    private bool IsKnown(Transaction work, Account account, Message message) =>
        message.InvitesTo != "" && plan.IsKnown(work, account.Id, message.InvitesTo)
        || message.Tables?.Any(account.Games.Tables.Contains) == true;

    /// <summary>Gives the player a free offer of a message or a feature, if it is open to them.</summary>
    private JsonObject Claim(long player, string id)
    {
        var given = store.Do(work =>
        {
            if (plan.FindPackage(id) is { Price: 0 } free)
                return plan.IsForSale(new(work, player), free) ? free with { Goods = free.GiveTo(work, player) } : null;
            var now = plan.Rehearsals.DateOf(player, time.GetUtcNow());
            return Give(work, player, id, now) ?? Give(work, player, id, now - MessagePlan.Grace);
        });
        if (given == null)
            return ApiTable.Refusal(NothingToGive);
        return ApiTable.Success(
            ("ims", Messages(player, null)),
            ("rGs", given.GoodsJson()),
            ("cBe", store.Do(work => Accounts.Read(work, player)).Coins)
        );
    }

    /// <summary>Gives the player a message's free offer; null when it isn't open at this time.</summary>
    private Package? Give(Transaction work, long player, string id, DateTimeOffset now)
    {
        var message = plan
            .Messages.Select(message => message.At(now))
            .FirstOrDefault(message => message.Offers.Any(offer => offer.Id == id));
        var account = Accounts.Read(work, player);
        if (message == null || !plan.IsFor(message, account, now))
            return null;
        var taken = message.CountTaken(work, account, now);
        var place = Array.FindIndex(message.Offers, offer => offer.Id == id);
        if (message.Offers[place] is not { IsGift: true } gift || !message.IsOpen(place, taken, now))
            return null;
        if (!Accounts.Settle(work, $"gift {gift.OfferId} of {player}, {taken[place]}"))
            return null;
        gift = gift.GivenTo(account).At(gift.Turn(plan.Chance));
        work.Count(gift.Counter(player));
        return gift with { Goods = gift.GiveTo(work, player) };
    }

    /// <summary>
    /// Exchanges goods of the player for others; refused when the player has too few, or the exchange isn't on offer now.
    /// </summary>
    private JsonObject Exchange(long player, string id)
    {
        var given = store.Do(work =>
        {
            var now = time.GetUtcNow();
            var package = plan
                .Messages.SelectMany(message => message.At(plan.Rehearsals.DateOf(player, now)).Offers)
                .FirstOrDefault(offer => offer.Id == id && offer.Cost is not null);
            if (package == null || !plan.IsForSale(new(work, player), package) || !package.TakeCost(work, player))
                return null;
            work.Count(package.Counter(player));
            return package with { Goods = package.GiveTo(work, player) };
        });
        if (given == null)
            return ApiTable.Refusal(NothingToGive);
        var reply = new JsonObject { ["sts"] = "s" };
        reply["rGs"] = given.GoodsJson();
        reply["cGs"] = new JsonArray(
            new JsonObject { ["gTe"] = Good.Gems, ["quy"] = store.Do(work => Accounts.Read(work, player)).Gems }
        );
        return reply;
    }

    private static JsonObject Nothing() => new() { ["iZMp"] = new JsonArray(), ["evs"] = new JsonObject() };

    /// <summary>Describes the store for a player.</summary>
    /// <param name="hasDeal">Whether the store needs room for a special offer.</param>
    private JsonObject Cashier(Account account, bool hasDeal) =>
        new()
        {
            ["tId"] = hasDeal ? "Z2" : "Z1",
            ["ste"] = new JsonObject { ["layout"] = hasDeal ? "R" : "C" },
            ["src"] = "",
            ["ver"] = "1",
            ["mDa"] = "cashier",
            ["pks"] = new JsonArray([
                .. plan
                    .Packages.Select(package => package.For(account))
                    .Select(package => new JsonObject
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
