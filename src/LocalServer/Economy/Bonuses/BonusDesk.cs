using Kestrune.LocalServer.Features;
using Kestrune.Wire;

namespace Kestrune.LocalServer;

/// <summary>Tells players of their bonuses and pays them. A refused claim is answered by a status.</summary>
public sealed class BonusDesk(Store store, Sessions sessions, BonusPlan plan, Gifts gifts, TimeProvider time)
    : Capability,
        IGameFollower
{
    private const int Hourly = 2;
    private const int Mega = 3;
    private const int Code = 4;
    private const int Gift = 7;
    private const int Friends = 11;
    private const int BestRating = 18;
    private const int Rating = 19;

    /// <summary>The number by which clients know the prizes of an ended plan.</summary>
    internal const int EndedPlan = 22;

    private const int Paid = 0;
    private const int Refused = 1;

    /// <summary>Sent in place of a bonus code when the player's purse was filled up.</summary>
    private const string NewPurse = "purse";

    private static readonly CompositeParam Nothing = new();

    private readonly HourlyBonus _hourly = new(store, plan, time);
    private readonly BonusCodes _codes = new(store, plan, time);

    public override void Register(CommandTable commands) => commands.Add("B3", Claim);

    public override void OnLogin(Session session)
    {
        store.Do(work => EndedPlans.Tell(work, session, isCounted: true));
        // A message has room for only one bonus.
        if (session.NewCoins > 0)
            Tell(session, DescribePurse(session));
        if (session.BonusCode != "")
            Tell(session, DescribeCode(session));
        else if (session.NewCoins == 0)
            Tell(session);
    }

    void IGameFollower.OnGame(GameNews news)
    {
        if (news is not GameFinished)
            return;
        _codes.CountPlayer(news.Player);
        TellGrowth(news.Player);
    }

    IEnumerable<ResultPart> IGameFollower.OnResult(GameFinished game)
    {
        // Before the result, since the client first shows what the player's new level brings.
        TellGrowth(game.Player);
        return [];
    }

    /// <summary>Tells a player that gifts, hourly bonuses and others have become worth more, if they have.</summary>
    private void TellGrowth(long player)
    {
        if (sessions.Find(player) is { } session && MeasureOf(player) > session.ToldMeasure)
            Tell(session);
    }

    private long MeasureOf(long player) => store.Do(work => Accounts.Read(work, player)).Measure;

    /// <param name="bonus">What the bonus code of the login is worth, or the new purse; null for neither.</param>
    private void Tell(Session session, CompositeParam? bonus = null)
    {
        var (stage, wait) = _hourly.Find(session.PlayerId);
        var player = store.Do(work => Accounts.Read(work, session.PlayerId));
        session.ToldMeasure = player.Measure;
        session.Send(
            "B1",
            Nothing, // daily bonus and its stage
            0,
            Coins(_hourly.AmountsFor(session.PlayerId, plan.Stages)),
            stage + 1,
            wait,
            Coins(_hourly.AmountsFor(session.PlayerId, plan.Wheel)),
            BonusPlan.For(player, plan.Gift),
            plan.Interval,
            bonus ?? (object)"",
            new[] { BonusPlan.For(player, plan.SignIn), 0 }, // signing in elsewhere
            new[] { BonusPlan.For(player, plan.Friend) }, // friends, and how many count
            plan.FriendsPaid,
            new[] { plan.Invitation, 0 }, // invitations, in two ways: what a newcomer brings at first
            new[] { plan.Invitation, 0 },
            new[] { BonusPlan.For(player, plan.BestRating), 0 }, // ratings, in two ways, and whether they count
            new[] { BonusPlan.For(player, plan.Rating), 0 },
            !store.Do(work => Ratings.HasRated(work, session.PlayerId)),
            0, // coming back
            ""
        );
    }

    [HttpCheat("admin/bonus", "setHourlyBonusStage")]
    private void SetStage(long player, int hourlyStageId) => Set(player, hourlyStageId, _hourly.Find(player).Wait);

    [HttpCheat("admin/bonus", "setHourlyBonusTime")]
    private void SetTime(long player, int seconds) => Set(player, _hourly.Find(player).Stage, seconds);

    private void Set(long player, int stage, int wait)
    {
        _hourly.Set(player, stage, wait);
        if (sessions.Find(player) is { } session)
            Tell(session);
    }

    private static IEnumerable<Param> Coins(int[] amounts) => amounts.Select(coins => QuillmarMessages.Group(coins, 0));

    private CompositeParam DescribeCode(Session session)
    {
        var (status, coins) = _codes.Check(session.PlayerId, session.BonusCode);
        return QuillmarMessages.Group(SafeText.Clean(session.BonusCode), (int)status, coins, 0, 0);
    }

    private CompositeParam DescribePurse(Session session)
    {
        var balance = store.Do(work => Accounts.Read(work, session.PlayerId)).Coins;
        return QuillmarMessages.Group(NewPurse, (int)BonusCodeStatus.Paid, session.NewCoins, 0, balance);
    }

    private void Claim(Session session, MMessage request)
    {
        var kind = request.GetInt(0);
        if (kind == Hourly && _hourly.Collect(session.PlayerId) is { } bonus)
            Award(session, bonus.IsMega ? Mega : Hourly, bonus.Coins, bonus.Stage, bonus.Account);
        else if (kind == Friends && _hourly.CollectForFriends(session.PlayerId) is { } paid)
            Award(session, Friends, paid.Coins, 0, paid.Account);
        else if (kind == Code)
            ClaimCode(session, request.GetString(2));
        else if (kind == Gift)
            CollectGifts(session, request.GetComp(1));
        else if (kind is Rating or BestRating)
            PayForRating(session, kind);
        else
            session.Send("B3", kind, Refused);
    }

    private void ClaimCode(Session session, string code)
    {
        var (status, coins, account) = _codes.Claim(session.PlayerId, code);
        if (account is null)
            session.Send("B3", Code, (int)status);
        else
            Award(session, Code, coins, 0, account);
    }

    private void PayForRating(Session session, int kind)
    {
        if (
            store.Do(work => Ratings.Pay(work, session.PlayerId, kind == BestRating ? plan.BestRating : plan.Rating)) is
            { } paid
        )
        {
            Award(session, kind, paid.Coins, 0, paid.Account);
            // By this, clients know that the player has rated the game.
            session.Send("B3", kind, Paid);
        }
        else
            session.Send("B3", kind, Refused);
    }

    private void CollectGifts(Session session, CompositeParam senders)
    {
        var players = GiftDesk.ReadPlayers(senders).ToHashSet();
        if (gifts.Collect(session.PlayerId, players) is { } paid)
            Award(session, Gift, paid.Coins, 0, paid.Account, paid.Senders);
        else
            session.Send("B3", Gift, (int)BonusCodeStatus.AlreadyClaimed);
    }

    /// <summary>Tells a player of a bonus that was paid.</summary>
    /// <param name="more">The values that only this kind of bonus has.</param>
    internal static void Award(
        Session session,
        int kind,
        long coins,
        int stage,
        Account account,
        IEnumerable<long>? senders = null,
        long gems = 0,
        params object[] more
    ) =>
        session.Send(
            "B2",
            [
                kind,
                coins,
                0,
                stage,
                stage + 1,
                account.Coins,
                account.Experience,
                (senders ?? []).Select(id => $"{id}"),
                gems,
                .. more,
            ]
        );
}
