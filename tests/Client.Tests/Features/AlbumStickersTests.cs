/*
 * Drives the client's album in a headless scene and checks what it shows, counts and pays when
 * messages arrive. A test first brings the album into a known state with Albums.Open or
 * Albums.Prepare, whose desk changes the player's goods and progress through Do and brings answers
 * through Ask. The stage must run for views to move on, so Await lets it run until a condition
 * holds. The client is reached through the shared statics of Bg, and problems that the scene
 * reports meanwhile fail the test in Dispose.
 */
using Kestrune.Gallery;
using Kestrune.LocalServer.Features;
using Seat = Kestrune.Client.Tests.Game.Seat;

namespace Kestrune.Client.Tests.Features;

/// <summary>How the client handles the album's messages: packs, jokers, gold stickers, and the next album.</summary>
public sealed class AlbumStickersTests : IDisposable
{
    /// <summary>
    /// Shared by the tests, which change it only in copies made with `with`, so one test's days or
    /// chances don't reach another.
    /// </summary>
    private static readonly AlbumPlan Plan = AlbumPlan.Load();

    private readonly Headless _stage = new();
    private readonly List<Problem> _problems = [];

    public AlbumStickersTests()
    {
        // Subscribed before the client opens, so that a problem during the opening is gathered
        // too.
        _stage.Scene.Failed += _problems.Add;
        Clients.Open(_stage.Scene);
    }

    private static BgAlbumController Album => Bg.C.album;

    public void Dispose()
    {
        // xUnit makes a new instance for each test, so the list holds the problems of one test,
        // which fails here even if its own assertions held.
        Assert.Empty(_problems);
        _stage.Dispose();
    }

    /// <summary>All sets are full, so that each new sticker has a prize.</summary>
    [Fact]
    public void Their_prizes_wait_until_the_cards_of_the_pack_were_seen()
    {
        // Cards 0 to 80 are held once each, and the stickers' time begins on day 0 and lasts as
        // long as the plan.
        var desk = Albums.Open(
            progress => progress.Cards = Enumerable.Range(0, 81).ToDictionary(card => card, _ => 1),
            Plan with
            {
                Stickers = Plan.Stickers with { Day = 0, Days = Plan.Days, Chance = 100 },
            }
        );
        desk.Desk.Do(
            desk.Player,
            (goods, progress) =>
            {
                goods.Give([new(Good.Pack, 1, 4)]);
                // The assignment is also the lambda's result, so this sets the mark and returns
                // true.
                return progress.IsPaid = true;
            }
        );
        desk.Ask("A2", 0);
        desk.Ask("AR");
        Await(() => Album.popup is { isDisplayed: true } && Album.isInteractable);
        // Notes the introduction as shown for this album's id. Without that it would open over the
        // album, as the next test expects it to.
        Album.baseFeature.SaveStringValue("sticker_ftue_plan_shown", $"{Album.viewedAlbum!.id}");
        Album.OpenMainViewPacksInventoryView();
        Album.OpenPack(3);
        // Both sides are read before the request, so that the two differences at the end cover the
        // same prizes.
        var (coins, balance) = (Coins(), Bg.M.player.balance);
        desk.Ask("AS", 4);
        var prizes = Album.GetAwaitingCollectionModels();
        Assert.NotEmpty(prizes);
        // Ends at the first prize, or when the album is free again. By either moment the dealt
        // cards must be gone.
        Await(() => Shown() != null || Album.isInteractable);
        Assert.Empty(Album.popup!.Node.FindAll<DealtCardView>());

        var paid = 0;
        Album.onCollection.Add(() => paid++);
        for (var i = 0; i < prizes.Count; i++)
        {
            // The condition itself presses the button: it is tried again while the stage runs, and
            // ends with the first press that succeeds.
            Await(() => Shown() is { } view && Seat.Press(view.Node, "button"));
            desk.Ask("DF", prizes[i].index);
            // With i = 0 this waits for the first collection, with i = 1 for the second, so no
            // prize is asked for before the one ahead of it has been counted.
            Await(() => paid > i);
        }
        Assert.Null(Shown());
        // Compares the growth of the server's coins with that of the client's balance, so the test
        // needs no amounts of its own.
        Assert.Equal(Coins() - coins, Bg.M.player.balance - balance);

        long Coins() => desk.Desk.Do(desk.Player, (goods, _) => goods.Count(Good.Coins));
    }

    [Fact]
    public void They_are_explained_when_nothing_lies_over_the_album_and_Escape_leaves_the_explanation_only()
    {
        Albums.Open(
            progress => progress.Stickers = [3],
            Plan with
            {
                Stickers = Plan.Stickers with { Day = 0, Days = Plan.Days },
            }
        );
        Await(() => Album.popup is { isDisplayed: true } && Album.isInteractable);
        var (notice, guide) = (Album.GetSubView<AlbumGiftLevelUpView>()!, Album.GetSubView<IAlbumStickerFtueView>()!);
        notice.Show();
        // Four seconds give the explanation time to open wrongly over the notice. It may come only
        // after the notice is closed.
        _stage.Run(4);
        Assert.False(guide.isActive);
        Assert.True(Seat.Press(notice.Node, "button"));
        Await(() => guide.isActive);

        // One step back ends the explanation and the need for it, while the album's popup stays.
        Album.OnBackClick();
        Assert.Equal((false, false), (guide.isActive, Album.needToShowStickerFtue));
        Assert.True(Album.popup is { isDisplayed: true });
    }

    [Fact]
    public void A_prize_that_is_told_twice_is_counted_once()
    {
        Albums.Prepare(progress => progress.Stickers = [3]);
        var (balance, coins) = (Bg.M.player.balance, new QuillmarGoodsList(new GoodCoins(100)));
        // One message each for a set, a sticker and the album, all with the same 100 coins.
        Action[] messages =
        [
            () => Album.OnCollectSetMessageReceived(new(eCollectType.set, coins, 0, Album.GetSetId(2))),
            () => Album.OnSetStickerCollectMessageReceived(new(3, coins, new())),
            () => Album.OnCollectAlbumMessageReceived(new(eCollectType.album, coins, 0)),
        ];
        foreach (var receive in messages)
        {
            receive();
            receive();
        }
        _stage.Run(0.2);
        // Three prizes of 100 make 300. If the repeated messages counted as well, it would be 600.
        Assert.Equal(balance + 300, Bg.M.player.balance);
    }

    /// <summary>The stickers' time is over, and the server doesn't send them any more.</summary>
    [Fact]
    public void Another_album_begins_without_the_stickers_of_the_one_that_it_replaces()
    {
        // The player holds all 81 cards and stickers 0 to 8, but the stickers' time has a length
        // of 0 days.
        var desk = Albums.Prepare(
            progress =>
            {
                progress.Cards = Enumerable.Range(0, 81).ToDictionary(card => card, _ => 1);
                (progress.Stickers, progress.IsPaid) = ([.. Enumerable.Range(0, 9)], true);
            },
            Plan with
            {
                Stickers = Plan.Stickers with { Day = 0, Days = 0 },
            }
        );
        // Kept in a variable, because viewedAlbum names the next album later on.
        var full = Album.viewedAlbum!;
        // The client must know the old stickers first, or their absence at the end would prove
        // nothing.
        Assert.True(Album.HasAllStickers);
        // The next album has the id after the full one's. It has to replace the old one before A2
        // can ask for it.
        desk.Ask("A8", full.id, full.id + 1);
        desk.Ask("A1");
        desk.Ask("A2", full.id + 1);
        Assert.Equal((full.id + 1, false), (Album.viewedAlbum!.id, Album.isStickersActive));
    }

    /// <summary>
    /// The next album replaces the full one, so it is offered only after the full one's last prize. That of a sticker may be told only
    /// after the album itself.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Another_album_is_offered_as_soon_as_no_prize_waits(bool isStickerPaid)
    {
        Bg.C.comms.mocks.Add(new DeafServer());
        SampleLobby.Fill();
        SampleLobby.Show();
        var desk = Albums.Prepare(
            progress =>
            {
                progress.Cards = Enumerable.Range(0, 81).ToDictionary(card => card, _ => 1);
                progress.IsPaid = true;
            },
            Plan with
            {
                Stickers = Plan.Stickers with { Day = 0, Days = Plan.Days },
            }
        );
        Album.baseFeature.SaveStringValue("sticker_ftue_plan_shown", $"{Album.viewedAlbum!.id}");
        desk.Desk.Do(
            desk.Player,
            (_, progress) =>
            {
                progress.Stickers.Add(3);
                // An unpaid sticker returns true without touching PaidStickers. For a paid one,
                // Add marks it and returns true because 3 is new there.
                return !isStickerPaid || progress.PaidStickers.Add(3);
            }
        );
        Album.OpenCurrentAlbumPopup();
        desk.Ask("A2", 0);
        desk.Ask("A7", Album.viewedAlbum.id);
        Await(() => Album.popup is { isDisplayed: true });
        _stage.Run(1);
        // Exactly one of the two is seen: the offer if the sticker is paid, otherwise the prize.
        // The second that ran before gives the wrong one time to appear.
        Assert.Equal((isStickerPaid, !isStickerPaid), (IsOffered(), Shown() != null));
        if (isStickerPaid)
            return;
        Assert.True(Seat.Press(Shown()!.Node, "button"));
        // The prize is pressed first and answered then; only after that does nothing hold back the
        // offer.
        desk.Ask("DF", 3);
        Await(IsOffered);

        static bool IsOffered() => Album.GetSubView<IAlbumReactivationView>()!.isActive;
    }

    /// <summary>The button to the packs, which the introduction lights up, is hidden meanwhile.</summary>
    [Fact]
    public void The_introduction_leaves_the_album_bright_while_a_card_is_chosen()
    {
        Bg.C.comms.mocks.Add(new DeafServer());
        SampleLobby.Fill();
        SampleLobby.Show();
        var desk = Albums.Prepare(progress =>
        {
            progress.Cards.Clear();
            // The joker lasts a day, so it can't expire during the test. Its 5 is the rarity that
            // is clicked below.
            progress.Jokers.Add(new(1, 5, Now.Utc.AddDays(1)));
        });
        desk.Desk.Do(
            desk.Player,
            (goods, _) =>
            {
                goods.Give([new(Good.Pack, 1, 4)]);
                return true;
            }
        );
        desk.Ask("AR");
        Album.OpenPopup(show: true, fifo: true).Done();
        Await(() => Album.popup is { isDisplayed: true });
        _stage.Run(1);
        Album.OnJokerPackClick(BaseAlbumController.JokerRarityToIndex(5));
        Await(() => Album.GetSubView<IAlbumInfoView>() is { isActive: true });
        // Closing the information leaves the choice of a card open, which is the state to be
        // checked.
        Album.GetSubView<IAlbumInfoView>()!.Close();
        _stage.Run(1);
        var guide = Album.GetSubView<AlbumMainFtue>()!;
        // The introduction is still active during the choice, and only its darkness is hidden.
        Assert.Equal((true, true, false), (Album.isInJokerSelection, guide.isActive, IsDark()));
        // Ends the choice as if the joker had run out meanwhile, after which the darkness must
        // return.
        Album.CloseJokerAfterEndedDuringUsage();
        Await(IsDark);

        bool IsDark() => guide.Node.Descendant("darkness")!.IsActiveInTree;
    }

    /// <summary>Between two seasons no album runs.</summary>
    [Fact]
    public void A_past_album_can_be_looked_at_without_one_that_runs()
    {
        SampleLobby.Fill();
        SampleLobby.Show();
        Bg.C.comms.mocks.Add(new DeafServer());
        var desk = Albums.Prepare(Albums.AddLastSeason);
        // Taken before the running plan ends, since the list that the client gets below consists
        // of this album alone.
        var past = Album.AlbumToShowInTrophiesRoom[0];
        Album.onPlanTimerEnd.Raise();
        Album.OnGetAlbumListMessageReceived([past]);
        // The second round shows that leaving the album doesn't keep it from being opened again.
        for (var i = 0; i < 2; i++)
        {
            Album.OpenAlbumPopup(past.id);
            desk.Ask("A2", past.id);
            Await(() => Album.popup is { isDisplayed: true });
            Album.ExitFeature();
            // A closed popup may be gone or may still be referred to after its node was destroyed,
            // so both count.
            Await(() => Album.popup is null or { IsDestroyed: true });
        }
        Assert.Equal(past, Assert.Single(Album.AlbumToShowInTrophiesRoom));
    }

    [Fact]
    public void A_card_that_comes_twice_is_new_all_the_same()
    {
        Albums.Prepare(progress => progress.Cards.Clear());
        var card = Album.viewedAlbum!.sets[0].cards[0];
        AlbumCardDrawingModel drawn = new() { cardId = card.id, setId = card.setId };
        // The same card lies twice in one pack, so its counter goes from 0 to 2, and the second
        // copy must not take away isNew.
        Album.OnOpenPackMessageReceived(new() { obtainedCards = [drawn, drawn] });
        Assert.Equal((2, true), (card.counter, card.isNew));
    }

    /// <summary>The card was new in an earlier pack, and comes as a duplicate now.</summary>
    [Fact]
    public void A_duplicate_comes_out_of_its_pack_without_the_badge_for_new_cards()
    {
        Albums.Open(progress => progress.Cards.Clear());
        Await(() => Album.popup is { isDisplayed: true });
        var card = Album.viewedAlbum!.sets[0].cards[0];
        (card.counter, card.isNew) = (2, true);
        var view = Album.skin!.viewTemplates["card"].Create<AlbumCardView>(Album.popup!.Node);
        view.Init(Album, new() { cardId = card.id });
        // The card still has isNew from before, but with a counter of 2 the view must not show the
        // badge.
        Assert.False(view.Node.Descendant("iconNew")!.Active);
    }

    [Fact]
    public void Packs_from_games_still_count_when_a_joker_expires()
    {
        Bg.C.comms.mocks.Add(new DeafServer());
        Albums.Prepare(progress => progress.Jokers.Add(new(1, 5, Now.Utc.AddSeconds(5))));
        Album.TryUpdatePacksEndGame([new() { maxRarity = 3 }]);
        var packs = Album.totalPacks;
        Assert.True(Album.hasJoker);
        // Eight seconds outlast the joker's five. The pack from the game must still be in the
        // total afterwards.
        _stage.Run(8);
        Assert.Equal((false, packs), (Album.hasJoker, Album.totalPacks));
    }

    [Fact]
    public void The_gift_page_that_a_message_opens_leads_back_to_the_album()
    {
        Bg.C.comms.mocks.Add(new DeafServer());
        var desk = Albums.Open();
        Await(() => Album.popup is { isDisplayed: true } && Album.isInteractable);
        // This first visit ends in the album's own view and closes the popup, so the gift page
        // below is opened anew and not left over.
        Album.OpenMainViewGiftView();
        Album.OnBackClick();
        Album.ExitFeature();
        Await(() => Album.popup is null or { IsDestroyed: true });
        Album.OpenCurrentAlbumInGiftView();
        desk.Ask("A2", 0);
        Await(() => Album is { popup.isDisplayed: true, currentViewState: eViewState.gift });
        Album.OnBackClick();
        // Back from the gift page changes the view and doesn't need an earlier visit to the album
        // in this popup.
        Assert.Equal(eViewState.album, Album.currentViewState);
    }

    /// <summary>The player has every card already, so the joker would only bring stars.</summary>
    [Fact]
    public void A_joker_whose_answer_is_lost_isnt_chosen_any_more()
    {
        var desk = Albums.Open(progress =>
        {
            progress.Cards = Enumerable.Range(0, 81).ToDictionary(card => card, _ => 1);
            progress.IsPaid = true;
        });
        desk.Desk.Do(
            desk.Player,
            (goods, _) =>
            {
                goods.Give([new(Good.Pack, 1, 15)]);
                return true;
            }
        );
        desk.Ask("AR");
        Await(() => Album.popup is { isDisplayed: true } && Album.isInteractable && Album.hasJoker);
        Album.OnJokerPackClick(BaseAlbumController.JokerRarityToIndex(5));
        // The test hands over no answer after the click, so the album has to become free without
        // one, and the choice must not have begun.
        Await(() => Album.isInteractable);
        Assert.False(Album.isInJokerSelection);
    }

    /// <summary>
    /// Gives null as the answer to five of the album's requests. Tests that add it bring the real
    /// answers themselves with Ask, and so decide when they come.
    /// </summary>
    private sealed class DeafServer : MockComms
    {
        private readonly object?[]? _answer = null;

        [Answer("A1")]
        [Answer("A2")]
        [Answer("A6")]
        [Answer("A7")]
        [Answer("AR")]
        private object?[]? Hear() => _answer;
    }

    /// <summary>
    /// Needs an open popup. Gives the first active prize view, or null if none is active.
    /// </summary>
    private static AlbumCollectPrizeBaseView? Shown() =>
        Album.popup!.Node.FindAll<AlbumCollectPrizeBaseView>().Find(view => view.isActive);

    /// <summary>
    /// Fails the test if the condition doesn't hold within 30 seconds of stage time. The condition
    /// is tried many times, so it should have no effect until it succeeds.
    /// </summary>
    private void Await(Func<bool> condition) => Assert.True(_stage.RunUntil(condition, most: 30));
}
