using System.Text.Json.Nodes;
using Kestrune.LocalServer;
using Kestrune.LocalServer.Features;
using Seat = Kestrune.Client.Tests.Game.Seat;

namespace Kestrune.Client.Tests.Features;

/// <summary>The whole client and the local server: packs from games, their cards, and all that the album pays.</summary>
public sealed class AlbumJourneyTests() : FeatureJourney(Levels.Start(9) - 1)
{
    private static BgAlbumController Album => Bg.C.album;

    private static Node Lounge => Album.popup!.Node;

    /// <summary>The game brings the player to the next level, which always pays a pack.</summary>
    [Fact]
    public void A_game_brings_a_pack_whose_cards_fill_the_album()
    {
        Await(() => Album.totalPacks > 0);
        var packs = Album.totalPacks;
        PlayGame();
        Assert.True(Album.totalPacks > packs);
        Assert.True(Bg.C.game.GetSummary()!.Node.Find<SummaryPacks>()!.Node.Active);
        Live(0.1);
        Assert.Null(Bg.V.game!.Node.Find<PackBoardView>());
        Bg.C.game.GetSummary()!.OnCloseClick();
        Await(IsLobbyClear);
        packs = Album.totalPacks;

        Album.OpenCurrentAlbumPopup();
        Await(() => Album.GetSubView<IAlbumInfoView>() is { isActive: true });
        Live(1);
        Album.GetSubView<IAlbumInfoView>()!.Close();
        Await(() => Album.GetSubView<IAlbumFtueView>()!.isActive);
        Press(Lounge.Descendant("packsButton")!, "btn");
        Await(() => !Lounge.Descendant("description")!.Active);
        Live(1);
        Press(Lounge.FindAll<AlbumPackView>().First(pack => pack.button.IsUsable).Node, "btn");
        Assert.False(Album.isInteractable);
        Await(() => Lounge.Descendant("finishButton")!.IsActiveInTree);
        Press(Lounge, "finishButton");
        Assert.Equal((packs - 1, eViewState.album), (Album.totalPacks, Album.currentViewState));
        Assert.True(Album.CalculateTotalCardsInAlbum() > 0);
        Assert.False(Album.needToShowFtue);
        // A message explains the album as its own button does.
        ((IMessagedFeature)Album).OpenInfoPopup(showImmediate: false);
        Await(() => Album.GetSubView<IAlbumInfoView>() is { isActive: true });
        Album.GetSubView<IAlbumInfoView>()!.Close();
        Leave();
    }

    /// <summary>A second booster begins when the first one ends.</summary>
    [Fact]
    public void Boosters_run_one_after_the_other()
    {
        var end = Boost();
        Assert.InRange(Boost() - end, 3590, 3610);

        static long EndOfBoosters() => Bg.M.booster.GetBoosterTimer()?.endDate ?? 0;

        long Boost()
        {
            var before = EndOfBoosters();
            Give(new Good(Good.PackBooster, 60));
            Album.SendGetTableConfigCommand();
            Await(() => EndOfBoosters() > before);
            return EndOfBoosters();
        }
    }

    /// <summary>The client's balance must end at what the server has paid.</summary>
    [Fact]
    public void A_full_album_pays_each_set_and_itself_once_and_another_one_takes_its_place()
    {
        Await(() => Album.totalPacks > 0);
        var full = Album.currentActiveAlbum!;
        Keep(
            "cards",
            new JsonObject(Enumerable.Range(0, 81).Select(card => KeyValuePair.Create($"{card}", (JsonNode?)1)))
        );
        Await(() => Album.isAlbumCompleteOrAwarded);
        Open();
        Await(() => Album.albumState == AlbumStates.Awarded || Collect(), 600);
        Await(() => Album.isInteractable);
        Assert.All(Album.currentActiveAlbum!.sets, set => Assert.Equal(AlbumStates.Awarded, set.state));

        Await(() => Album.GetSubView<IAlbumReactivationView>() is { isActive: true });
        Live(1);
        Press(Lounge.Find<AlbumReactivationSelectionView>()!.Node, "btn");
        Await(() => Album.currentActiveAlbum!.id != full.id && Album.isInteractable);
        Assert.Equal(eDifficulty.easy, Album.currentActiveAlbum!.difficulty);
        Assert.Equal(16, Album.CalculateTotalCardsInAlbum());
        Leave();

        // The full album can still be looked at.
        Assert.Equal(81, Assert.Single(Album.AlbumToShowInTrophiesRoom).cardProgression.cardsBalance);
        Album.OpenAlbumPopup(full.id);
        Await(() => Album.popup is { isDisplayed: true });
        Live(1);
        Assert.Equal((full.id, 81), (Album.viewedAlbum!.id, Album.CalculateTotalCardsInAlbum()));
        Assert.True(Lounge.Descendant("completed")!.Active);
        Leave();
        Open();
        Assert.Equal((full.id + 1, 16), (Album.viewedAlbum!.id, Album.CalculateTotalCardsInAlbum()));
        Leave();
        Assert.Equal((Bg.M.player.balance, (long)Bg.M.player.gemBalance), Own(Money));

        static (long, long) Money(Belongings goods) => (goods.Count(Good.Coins), goods.Count(Good.Gems));
    }

    /// <summary>The album's own prize was collected before the last sticker was found.</summary>
    [Fact]
    public void The_last_sticker_of_a_paid_album_brings_the_prize_for_all_stickers()
    {
        Await(() => Album.totalPacks > 0);
        var player = Bg.M.player.user_id;
        Room.Keep(work =>
        {
            var kept = work.Read<JsonObject>("album", player)!;
            var progress = kept["progress"]!;
            progress["cards"] = new JsonObject(
                Enumerable.Range(0, 81).Select(card => KeyValuePair.Create($"{card}", (JsonNode?)1))
            );
            progress["isPaid"] = true;
            progress["paidSets"] = Numbers(9);
            progress["stickers"] = Numbers(9);
            progress["paidStickers"] = Numbers(7);
            work.Write("album", player, kept);
            return true;
        });
        Await(() => Album is { isStickersActive: true, HasAllStickers: true });
        Album.baseFeature.SaveStringValue("sticker_ftue_plan_shown", $"{Album.viewedAlbum!.id}");
        var (before, all) = (Bg.M.player.balance, Album.stickerTotalPrize);
        Assert.True(all > 0);
        Open();
        Await(() => Album.TryGetSticker(7)!.state == AlbumStates.Awarded || Collect());
        Await(() => Album.GetStickerSetPrize(8) > all);
        Await(() => Album.TryGetSticker(8)!.state == AlbumStates.Awarded || Collect());
        Leave();
        Assert.True(Bg.M.player.balance >= before + all);
        Assert.Equal(Bg.M.player.balance, Own(goods => goods.Count(Good.Coins)));

        static JsonArray Numbers(int count) => [.. Enumerable.Range(0, count).Select(number => (JsonNode)number)];
    }

    /// <summary>The player can look at an old album, and finds the current one again afterwards.</summary>
    [Fact]
    public void An_album_of_an_earlier_season_can_be_looked_at()
    {
        Await(() => Album.currentActiveAlbum != null);
        var current = Album.currentActiveAlbum!.id;
        Keep(
            "past",
            new JsonArray(
                new JsonObject
                {
                    ["season"] = current / 10 - 1,
                    ["cards"] = new JsonObject { ["0"] = 1, ["5"] = 2 },
                }
            )
        );
        Await(() => Album.AlbumToShowInTrophiesRoom.Count == 2 && Bg.V.lobby!.isDisplayed);
        var past = Album.AlbumToShowInTrophiesRoom[0];
        Assert.Equal(2, past.cardProgression.cardsBalance);
        Album.OpenAlbumPopup(past.id);
        Await(() => Album.popup is { isDisplayed: true });
        Live(1);
        Assert.Equal((past.id, 2), (Album.viewedAlbum!.id, Album.CalculateTotalCardsInAlbum()));
        Assert.False(Lounge.Find<AlbumPacksButtonView>()!.button.IsUsable);
        Leave();
        Open();
        Assert.Equal(current, Album.viewedAlbum!.id);
        Leave();
    }

    [Fact]
    public void Stars_open_a_gift_and_a_joker_becomes_a_card()
    {
        Await(() => Album.totalPacks > 0);
        Keep("stars", 60);
        Give(new Good(Good.Pack, 1, 15));
        Await(() => Album.canOpenGift && Album.hasJoker);
        Open();
        Press(Lounge.Find<AlbumGiftButtonView>()!.Node, "btn");
        Live(1);
        Press(Lounge.FindAll<AlbumGiftBoxView>()[2].Node, "selectGiftBtn");
        Await(() => Lounge.FindAll<AlbumGiftBoxView>().Exists(box => Seat.Press(box.Node, "collectBtn")));
        Await(() => Album.currentViewState == eViewState.album && Album.isInteractable);
        Assert.True(Album.isGiftInCooldown);
        Assert.Equal(0, Album.openGiftBalance);

        Press(Lounge.Find<AlbumJokerButtonView>()!.Node, "btn");
        Live(1);
        Press(Lounge.FindAll<AlbumJokerPackView>().First(pack => pack.Rarity == 5).Node, "btn");
        Assert.True(Album.isInJokerSelection);
        Press(Lounge.FindAll<AlbumSetSelectionView>()[1].Node, "btn");
        Await(() => Album.currentViewState == eViewState.set);
        var missing = Album.currentSet!.cards.First(card => card is { counter: 0, rarity: <= 5 });
        Album.OnCardClickJokerSelection(missing.id, default);
        Live(0.5);
        Press(Lounge.Find<AlbumJokerTradeConfirmView>()!.Node, "btnConfirm");
        Await(() => !Album.isInJokerSelection && Album.isInteractable);
        Assert.Equal(1, Album.GetCard(missing.id)!.counter);
        Assert.False(Album.hasJoker);
        Leave();
    }

    /// <summary>A gift is counted once, even if the player leaves or loses the connection before taking it.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_gift_that_waits_is_counted_once(bool isCut)
    {
        Await(() => Album.totalPacks > 0);
        Keep("stars", 60);
        Await(() => Album.canOpenGift);
        Open();
        Album.OpenMainViewGiftView();
        Live(1);
        Press(Lounge.FindAll<AlbumGiftBoxView>()[0].Node, "selectGiftBtn");
        Await(() => Album.openGiftBalance == 0);
        Live(6);
        if (isCut)
        {
            Room.RestartServer();
            Await(() => Bg.C.comms.isConnected);
        }
        Leave();
        var shown = (Bg.M.player.balance, (long)Bg.M.player.gemBalance, (long)Album.totalPacks);
        Assert.Equal(
            Own(goods =>
                (
                    goods.Count(Good.Coins),
                    goods.Count(Good.Gems),
                    Enumerable.Range(1, 6).Sum(rarity => goods.Count(Good.Pack, rarity))
                )
            ),
            shown
        );
    }

    /// <summary>The server may have opened the pack or not. The client must end with the server's number of packs.</summary>
    [Fact]
    public void A_pack_whose_answer_is_lost_is_counted_as_the_server_does()
    {
        Open();
        Album.OpenMainViewPacksInventoryView();
        Live(1);
        Album.OpenPack(0);
        Room.RestartServer();
        Await(() => Album.isInteractable);
        Live(5);
        Assert.Equal(
            (long)Album.totalPacks,
            Own(goods => Enumerable.Range(1, 6).Sum(rarity => goods.Count(Good.Pack, rarity)))
        );
        Leave();
    }

    /// <summary>
    /// The album's data arrives again while cards are dealt, as after a lost connection. The album has a full set whose prize waits.
    /// </summary>
    [Fact]
    public void Cards_are_dealt_to_the_end_though_the_album_comes_again()
    {
        Await(() => Album.totalPacks > 0);
        Keep(
            "cards",
            new JsonObject(Enumerable.Range(0, 9).Select(card => KeyValuePair.Create($"{card}", (JsonNode?)1)))
        );
        Open();
        Await(IsPrizeShown);
        Album.closeAllCollectionViews.Raise();
        var packs = DealCards();
        var before = Album.viewedAlbum;
        Album.comms.SendGetAlbumListCommand();
        Await(() =>
        {
            Assert.False(packs.isOpening && (Album.isInteractable || IsPrizeShown()));
            return !packs.isOpening;
        });
        Await(() => Album.viewedAlbum != before && IsPrizeShown());
        Leave();

        static bool IsPrizeShown() => Lounge.FindAll<AlbumCollectPrizeBaseView>().Exists(view => view.isActive);
    }

    /// <summary>The player is told of the lost connection, or taken back to the lobby, only after the last card.</summary>
    [Theory]
    [InlineData(0, false)]
    [InlineData(0, true)]
    [InlineData(1.2, false)]
    [InlineData(2, false)]
    public void Cards_are_dealt_to_the_end_though_the_connection_is_lost(double secondsBefore, bool isBackAtOnce)
    {
        Open();
        DealCards();
        Live(secondsBefore);
        var isDealt = false;
        Album.onPackOpenEnd.Add(() => isDealt = true);
        if (isBackAtOnce)
            Room.Server.Mischief.Play("drop");
        else
            Room.StopServer();
        Await(() => !Album.isLoungeOpen || isDealt);
        Assert.True(isDealt);
        if (!isBackAtOnce)
        {
            Await(() => Bg.C.popups.activePopup is DisconnectPopup);
            Room.StartServer();
        }
        Await(() => Bg.C.comms.isConnected && IsLobbyClear());
    }

    /// <summary>The window that explains how to get packs leads to the store and to a table.</summary>
    [Fact]
    public void Whoever_wants_more_packs_finds_the_store_and_a_table()
    {
        Open();
        Press(Lounge, "moreBtn");
        Await(() => Album.GetSubView<OutOfPopup>() != null);
        Live(1);
        Press(Album.GetSubView<OutOfPopup>()!.Node, "store");
        Await(() => Album.GetSubView<BgImsCashierPopup>() is { isDisplayed: true });
        Album.GetSubView<BgImsCashierPopup>()!.OnCloseClick();
        Live(1);
        Press(Lounge, "moreBtn");
        Live(1);
        Press(Album.GetSubView<OutOfPopup>()!.Node, "play");
        Await(() => Bg.M.lobby.gameInProcces || Bg.V.game is { isDisplayed: true });
    }

    [Fact]
    public void An_album_that_ends_while_it_is_open_says_so_and_makes_room()
    {
        Open();
        Album.onPlanTimerEnd.Raise();
        Live(0.5);
        Press(Lounge.Descendant("errorDialog")!, "closeBtn");
        Await(() => !Album.isLoungeOpen);
        Await(() => Album.currentActiveAlbum != null);
        Open();
        Leave();
    }

    /// <summary>Opens the album for a player who has finished the introduction.</summary>
    private void Open()
    {
        Await(() => Bg.C.comms.isConnected && Album.totalPacks > 0 && Bg.V.lobby!.isDisplayed);
        // An album that is still closing would keep the new one from opening.
        Await(() => Bg.C.popups.activePopup is not AlbumPopup);
        Album.baseFeature.SaveIntValue("main_ftue_shown", 3);
        Album.OpenCurrentAlbumPopup();
        Await(() => Album.popup is { isDisplayed: true });
        Live(1);
    }

    private IAlbumMainViewPacksInventoryView DealCards()
    {
        Album.OpenMainViewPacksInventoryView();
        Live(1);
        Album.OpenPack(Enumerable.Range(0, 6).First(kind => Album.GetPacksAmount(kind) > 0));
        var packs = Album.GetSubView<IAlbumMainViewPacksInventoryView>()!;
        Await(() => packs.isOpening);
        return packs;
    }

    /// <summary>Changes a value of the player's album on the server. The connection is lost meanwhile, and comes back.</summary>
    private void Keep(string name, JsonNode value)
    {
        var player = Bg.M.player.user_id;
        Room.Keep(work =>
        {
            var kept = work.Read<JsonObject>("album", player)!;
            kept["progress"]![name] = value;
            work.Write("album", player, kept);
            return true;
        });
    }

    private void Leave()
    {
        Album.ExitFeature();
        Await(() => !Album.isLoungeOpen);
        Live(4);
    }

    /// <summary>Takes the prize that is shown. Always false, so that waiting goes on.</summary>
    private static bool Collect()
    {
        Lounge.FindAll<AlbumCollectPrizeBaseView>().Exists(view => view.isActive && Seat.Press(view.Node, "button"));
        return false;
    }
}
