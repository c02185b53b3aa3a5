/*
 * Plays one short game at a table whose bet only a voucher can pay, through the base class's
 * helpers and a local server. The steps share the lobby model `Bg.M` and build on each other: the
 * voucher must be counted at the table before the player sits down, and the summary must be open
 * before a second voucher is given.
 */
using Kestrune.Client.Tests.Features;
using Kestrune.LocalServer.Features;

namespace Kestrune.Client.Tests.Lobby;

/// <summary>A player without coins plays for a voucher.</summary>
public sealed class VoucherJourneyTests : FeatureJourney
{
    [Fact]
    public void A_voucher_pays_for_a_game_and_the_summary_says_so()
    {
        var table = Bg.M.lobby.rooms[0].tables[1];
        // Takes exactly as many coins as the player owns, so the balance is 0 and the bet can't
        // come from it.
        Own(goods => goods.Take(Good.Coins, goods.Count(Good.Coins)));
        Give(new Good(Good.Voucher, 1, (int)table.bet));
        Await(IsLobbyClear);
        Bg.C.tables.UpdateVouchers();
        Await(() => table.GetVoucherCount() == 1);
        Assert.Equal(0, Bg.M.player.balance);

        Room.First.SitDown(table.id);
        Room.PlayShortGame(() => Bg.C.game.IsSummaryDisplayed());
        // A result that the player has hardly seen would come anew after the loss of the connection below.
        Live(1);
        var hasWon = Bg.M.game.winner == Bg.M.game.playerColor;
        // The lost stake was a voucher, so a defeat costs 0 coins, not the bet, while a win brings
        // the full double bet.
        Assert.Equal(hasWon ? 2 * table.bet : 0, Bg.M.game.gameBalance);
        var summary = Bg.C.game.GetSummary()!.Node;
        var sign = summary.Descendant("voucherSign")!;
        Assert.Equal((true, hasWon ? "+" : "−"), (sign.IsActiveInTree, sign.Get<TextField>()!.text));
        Assert.Equal(0, table.GetVoucherCount());

        var nextVoucher = summary.Descendant("newGameVoucher")!;
        Assert.False(nextVoucher.Active);
        // This voucher arrives while the summary is already open, so its sign has to appear
        // without the summary being built again.
        Give(new Good(Good.Voucher, 1, (int)table.bet));
        Bg.C.tables.UpdateVouchers();
        Await(() => nextVoucher.Active);
        AssertPaid();
    }
}
