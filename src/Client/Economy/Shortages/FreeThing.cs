namespace Kestrune.Client.Economy;

/// <summary>Something that is shown to players who have hardly any coins left, such as the hourly bonus.</summary>
/// <param name="Picture">The name of the picture that shows the thing.</param>
/// <param name="Name">The thing's name as the player reads it.</param>
/// <param name="Coins">The amount on the thing's tag, such as the coins to get or a table's stake; 0 for no tag.</param>
/// <param name="Way">The button that leads to the thing; null as long as the thing isn't ready.</param>
public sealed record FreeThing(string Picture, string Name, long Coins, ShortageWay? Way)
{
    /// <summary>Returns a text that says when the thing will be ready.</summary>
    public Func<string>? When { get; init; }

    /// <summary>Whether the thing brings coins; gems don't help a player who can't pay a table.</summary>
    public bool BringsCoins { get; init; } = true;

    /// <summary>The table to which the thing leads; null for all others.</summary>
    public TableModel? Table { get; init; }
}

/// <summary>Finds the free things for players with hardly any coins, in the order in which they are shown.</summary>
public static class FreeThings
{
    /// <summary>The greatest number of free things that are shown besides the coins for a new day.</summary>
    private const int Most = 3;

    /// <param name="table">A table that the player can still pay; null without one.</param>
    public static IReadOnlyList<FreeThing> Find(TableModel? table) =>
        [
            .. (
                (FreeThing?[])
                    [
                        At(table),
                        Bonus(),
                        Banner("slots-icon", isSpin: true),
                        Banner("gift", isSpin: false),
                        Piggy(),
                        SignIn(),
                    ]
            )
                .OfType<FreeThing>()
                .OrderByDescending(thing => thing.BringsCoins)
                .ThenByDescending(thing => thing.Way != null)
                .Take(Most)
                .Append(Purse())
                .OrderByDescending(thing => thing.BringsCoins)
                .ThenByDescending(thing => thing.Way != null),
        ];

    /// <summary>
    /// The coins up to which the first login of a day fills a poor player's balance: enough for the first room. A player who is
    /// still logged in after midnight has to log in again for them.
    /// </summary>
    private static FreeThing Purse() =>
        new(
            "purse",
            Bg.M.text.GetText("free purse", Bg.M.lobby.GetCashRooms().FirstOrDefault()?.GetLocalName()),
            Bg.M.lobby.newPurse,
            Now.Unix.Days > Bg.M.player.lastLoginDay
                ? new("collect gift button", () => Bg.C.comms.BeginReconnect())
                : null
        )
        {
            When = () => Text("free tomorrow"),
        };

    private static FreeThing? At(TableModel? table) =>
        table == null
            ? null
            : new(
                "boat",
                Bg.M.lobby.GetRoomByTableId(table.id)?.GetLocalName() ?? "",
                table.bet,
                new("table play", () => Bg.C.tables.Visit(table))
            )
            {
                Table = table,
            };

    private static FreeThing? Bonus()
    {
        var bonus = Bg.M.bonus;
        if (bonus.hourlyBonusMatrix == null)
            return null;
        return new(
            "money-bag",
            Text("free bonus"),
            bonus.nextHourlyBonusAmount,
            bonus.hourlyBonusTimeForNextStage > 0
                ? null
                : new("collect gift button", () => Bg.V.lobby?.hourlyBonus.Collect())
        )
        {
            When = () => Dates.ConvertToMMSS(bonus.hourlyBonusTimeForNextStage),
        };
    }

    /// <summary>A banner of the lobby behind which there is a free gift or spin.</summary>
    private static FreeThing? Banner(string picture, bool isSpin)
    {
        var banner = IMSRotatingBannerView
            .FindBanners(BgIMSConsts.BANNER_CAROUSLE)
            .Find(banner =>
                PopupOf(banner) is { ActionsList: [_, ..] gifts } popup
                && gifts.TrueForAll(gift => gift.Id == BgIMSConsts.ACTION_CLAIM_BONUS)
                && (BgIMSFactory.ResolveIMSPopupType(popup) == BgIMSFactory.BgIMSPopupType.SlotsPO) == isSpin
            );
        if (banner == null)
            return null;
        var coins = isSpin ? 0 : CoinsIn(PopupOf(banner)!);
        return new(
            picture,
            Text(isSpin ? "free spin" : "free gift"),
            coins,
            new(isSpin ? "slots spin" : "free open", () => Bg.C.ims.imsHandler.ExecuteAction(banner, 0))
        )
        {
            BringsCoins = isSpin || coins > 0,
        };
    }

    private static IMSInteractionZone? PopupOf(IMSInteractionZone banner) =>
        Bg.C.ims.imsHandler.GetIZones(banner.ChildIds) is [var popup] ? popup : null;

    /// <summary>The coins of a message's gift; in a calendar, those of the present day.</summary>
    private static long CoinsIn(IMSInteractionZone popup) =>
        popup.Content.ElementAtOrDefault(popup.Step) is { } gift
            ? (long)ModelParser.ParsePODynamicContent(gift).Goods.GetGoodsCoinsValue()
            : 0;

    private static FreeThing? SignIn() =>
        Bg.C.facebook.isAvailable && !Bg.M.player.IsConnectedToFacebook()
            ? new(
                "key",
                Text("settings popup connect txt"),
                (long)Bg.M.bonus.fbConnectData[0],
                new("facebook connect", Bg.C.facebook.LoginAndEnter)
            )
            : null;

    private static FreeThing? Piggy() =>
        Bg.C.piggyEvolution is { isPlanActive: true, isFree: true, balance: > 0 } piggy
            ? new(
                "piggy-bank",
                Text("free piggy"),
                piggy.balance,
                new("piggy evolution break it", () => piggy.OpenPopup())
            )
            : null;

    private static string Text(string key) => Bg.M.text.GetText(key);
}
