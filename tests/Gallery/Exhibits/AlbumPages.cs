/*
 * Sets up the album's pages and overlays as exhibits for the gallery. Each exhibit opens the album
 * through Albums.Open, often with the player's progress changed first, and then uses FrameHooks to
 * act once the album is on screen. The client has no server, so after a click the exhibit itself
 * sends the matching message to the desk, whose answer moves the view on. Show, OpenPack,
 * ChooseJoker, Newcomer, FindSticker, Offer and ShowPrize hold the steps that exhibits share.
 * Frame numbers count from the setup and build on each other, and the last step has to come before
 * the seconds in After are over, when the picture is taken.
 */
using Kestrune.LocalServer.Features;

namespace Kestrune.Gallery;

/// <summary>What opens over the album, such as packs, gifts, jokers and prizes.</summary>
public static class AlbumPages
{
    /// <summary>Frames until the album has opened.</summary>
    private const int Opened = 50;

    [Exhibit(After = 2)]
    public static void AlbumPacks(Node screen) => Show(eViewState.pack);

    /// <summary>While a bingo runs, the better packs hold balls, too.</summary>
    [Exhibit(After = 2)]
    public static void AlbumPacksWithBalls(Node screen)
    {
        // The bingo's desk logs in first, so that the client has heard of the bingo before the
        // album opens.
        Answers.From(host => new BingoDesk(host)).LogIn();
        Show(eViewState.pack);
    }

    [Exhibit(After = 2.2)]
    public static void AlbumWithoutPacks(Node screen) => ClickWithoutPacks("noneBtn");

    [Exhibit(After = 2.2)]
    public static void AlbumMoreStickers(Node screen) => ClickWithoutPacks("moreBtn");

    /// <summary>Games have brought the player all packs of the day.</summary>
    [Exhibit(After = 2.2)]
    public static void AlbumMoreTomorrow(Node screen) => ClickWithoutPacks("moreBtn", AlbumPlan.Load().PacksADay);

    /// <summary>The cards of an opened pack, before they fly to their sets.</summary>
    [Exhibit(After = 8.6, IsMoving = true)]
    public static void AlbumPackOpens(Node screen) => OpenPack(rarity: 6);

    /// <summary>The first card of a pack that also has an ace in it.</summary>
    [Exhibit(After = 3.9)]
    public static void AlbumPackAce(Node screen) => OpenPack(rarity: 6);

    /// <summary>A pack with an additional sticker, whose sign lies on it.</summary>
    [Exhibit(After = 4)]
    public static void AlbumPackOfMore(Node screen) =>
        OpenPack(rarity: 1, progress => progress.BetterPacks.Add(new(1, Cards: 1)));

    /// <summary>
    /// The same numbers serve AlbumGiftOpen, which goes on to open one of these gifts.
    /// </summary>
    [Exhibit(After = 2)]
    public static void AlbumGifts(Node screen) =>
        Show(eViewState.gift, progress => (progress.Stars, progress.GiftsOpened) = (72, 12));

    [Exhibit(After = 2)]
    public static void AlbumGiftsWithoutStars(Node screen) => Show(eViewState.gift, progress => progress.Stars = 34);

    [Exhibit(After = 2)]
    public static void AlbumGiftsRest(Node screen) =>
        Show(
            eViewState.gift,
            progress =>
            {
                (progress.Stars, progress.GiftsOpened) = (72, 4);
                // Counted from now, so the rest is still on when the picture is taken, whatever
                // the day.
                progress.GiftRestsUntil = Now.Utc.AddHours(5);
            }
        );

    [Exhibit(After = 6)]
    public static void AlbumGiftOpen(Node screen)
    {
        var desk = Show(eViewState.gift, progress => (progress.Stars, progress.GiftsOpened) = (72, 12));
        // Show turns to the gifts at frame 50, which leaves the page 40 frames to build its boxes
        // before the second one is clicked.
        FrameHooks.OnEnterFrame(
            90,
            () =>
            {
                Bg.C.album.popup!.Node.FindAll<AlbumGiftBoxView>()[1]
                    .Node.Descendant("selectGiftBtn")!
                    .Get<Button>()!
                    .Click();
                // The click alone brings no gift, as no server hears it. This request makes the
                // desk open one and send the client what is in it.
                desk.Ask("A5", Bg.C.album.viewedAlbum!.id);
            }
        );
    }

    [Exhibit(After = 2)]
    public static void AlbumGiftLevelUp(Node screen)
    {
        Albums.Open(progress => progress.GiftsOpened = 3);
        // The view is shown directly, without opening a gift, so only the number of opened gifts
        // set above prepares it.
        FrameHooks.OnEnterFrame(Opened, () => Bg.C.album.GetSubView<IAlbumGiftLevelUpView>()!.Show());
    }

    [Exhibit(After = 2)]
    public static void AlbumJokers(Node screen) => Show(eViewState.joker, GiveJokers);

    [Exhibit(After = 2)]
    public static void AlbumWithoutJokers(Node screen) => Show(eViewState.joker);

    [Exhibit(After = 2.4)]
    public static void AlbumJokerChooses(Node screen) => ChooseJoker();

    [Exhibit(After = 2.8)]
    public static void AlbumJokerTrade(Node screen)
    {
        ChooseJoker();
        // ChooseJoker picks the joker at frame 80, and the card can be clicked only after that.
        // The exhibit stops here, before the desk is asked to trade.
        FrameHooks.OnEnterFrame(100, () => Bg.C.album.OnCardClickJokerSelection(17, default));
    }

    [Exhibit(After = 4.6)]
    public static void AlbumJokerBecomesCard(Node screen)
    {
        var desk = ChooseJoker();
        FrameHooks.OnEnterFrame(
            100,
            () =>
            {
                Bg.C.album.OnCardClickJokerSelection(17, default);
                // Card 17, selected in the line above, has to be the card named in the request, or
                // the desk would trade for another than the one on screen.
                desk.Ask("A9", Bg.C.album.viewedAlbum!.id, 2, 17, 2);
            }
        );
    }

    [Exhibit(After = 3)]
    public static void AlbumJokerBecomesStars(Node screen)
    {
        var desk = Show(
            eViewState.joker,
            progress =>
            {
                GiveJokers(progress);
                // Cards 0 to 80, one of each, fill the album, so no card is left for a joker to
                // become.
                progress.Cards = Enumerable.Range(0, 81).ToDictionary(card => card, _ => 1);
                progress.IsPaid = true;
            }
        );
        FrameHooks.OnEnterFrame(
            90,
            () =>
            {
                Bg.C.album.OnJokerPackClick(1);
                // Here -1 stands twice where AlbumJokerBecomesCard names its choice, since no card
                // has been selected.
                desk.Ask("A9", Bg.C.album.viewedAlbum!.id, -1, -1, 2);
            }
        );
    }

    [Exhibit(After = 2.5)]
    public static void AlbumSetPrize(Node screen) => ShowPrize(eCollectType.set);

    [Exhibit(After = 2.5)]
    public static void AlbumSetAndStickerPrize(Node screen) => ShowPrize(eCollectType.stickerAndSet);

    [Exhibit(After = 2.5)]
    public static void AlbumPrize(Node screen) => ShowPrize(eCollectType.album);

    /// <summary>A newcomer is led to the packs.</summary>
    [Exhibit(After = 5.5)]
    public static void AlbumFirstSteps(Node screen) => Newcomer();

    /// <summary>A newcomer is shown which pack to choose.</summary>
    [Exhibit(After = 6.5)]
    public static void AlbumFirstPack(Node screen)
    {
        Newcomer();
        // Newcomer closes the info view at frame 210, and the guide gets 110 more frames before
        // the packs open.
        FrameHooks.OnEnterFrame(320, () => Bg.C.album.OpenMainViewPacksInventoryView());
    }

    [Exhibit(After = 2.5)]
    public static void AlbumFirstStepsEnd(Node screen)
    {
        Albums.Open();
        FrameHooks.OnEnterFrame(
            Opened,
            () =>
            {
                var guide = Bg.C.album.GetSubView<AlbumMainFtue>()!.Node;
                // Jumps to the guide's last act by switching on its nodes and playing its
                // animation, instead of walking through the acts before it.
                guide.Descendant("container")!.Active = guide.Descendant("act3")!.Active = true;
                guide.Get<Animator>()!.Play("ftue_stage_3");
            }
        );
    }

    /// <summary>The player is shown where the first gold sticker is.</summary>
    [Exhibit(After = 5)]
    public static void AlbumStickerSteps(Node screen) => FindSticker();

    /// <summary>The player is told what the first gold sticker is good for.</summary>
    [Exhibit(After = 6.5)]
    public static void AlbumStickerPrize(Node screen)
    {
        FindSticker();
        // Late enough for the guide to have shown the sticker's place first, which is the picture
        // that AlbumStickerSteps takes.
        FrameHooks.OnEnterFrame(280, () => Bg.C.album.OnSetClicked(3));
    }

    /// <summary>A player with a full album is offered others in its place.</summary>
    [Exhibit(After = 2.5)]
    public static void AlbumOffers(Node screen) => Offer();

    [Exhibit(After = 2.5)]
    public static void AlbumOffersInfo(Node screen)
    {
        Offer();
        // Offer asks the desk for the offers at frame 50, so the button is looked up 20 frames
        // later, when their view is there.
        FrameHooks.OnEnterFrame(
            Opened + 20,
            () => Bg.C.album.GetSubView<AlbumReactivationView>()!.Node.Descendant("infoBtn")!.Get<Button>()!.Click()
        );
    }

    private static void Newcomer()
    {
        // Without cards the player counts as new. The info view then lies over the album and has
        // to be closed before the guide can be seen.
        Albums.Open(progress => progress.Cards.Clear());
        FrameHooks.OnEnterFrame(210, () => Bg.C.album.GetSubView<IAlbumInfoView>()!.Close());
    }

    private static void FindSticker() => Albums.Open(progress => progress.Stickers = [2]);

    private static void Offer()
    {
        // A full album whose prize is already paid, so that the desk has others to offer in its
        // place.
        var desk = Albums.Open(progress =>
            (progress.Cards, progress.IsPaid) = (Enumerable.Range(0, 81).ToDictionary(card => card, _ => 1), true)
        );
        FrameHooks.OnEnterFrame(Opened, () => desk.Ask("A7", Bg.C.album.viewedAlbum!.id));
    }

    private static DeskStand<AlbumDesk> Show(eViewState page, Action<AlbumProgress>? change = null)
    {
        // The change is made while the album opens, the packs come next, and the page turns only
        // at frame 50. The desk is returned so that callers can send it further requests.
        var desk = Albums.Open(change);
        GivePacks(desk);
        FrameHooks.OnEnterFrame(Opened, () => Bg.C.album.TryChangeView(page));
        return desk;
    }

    /// <summary>Clicks a button of an album without packs, while the store sells some.</summary>
    /// <param name="today">How many packs games have brought the player today.</param>
    private static void ClickWithoutPacks(string button, int today = 0)
    {
        var desk = Albums.Open(progress => progress.PacksToday = today);
        // Takes as many packs of each kind from 1 to 6 as the player has. All stops at the first
        // Take that returns false, which would leave the later kinds in place.
        desk.Desk.Do(
            desk.Player,
            (goods, _) => Enumerable.Range(1, 6).All(kind => goods.Take(Good.Pack, goods.Count(Good.Pack, kind), kind))
        );
        // Do changes only what the desk has stored. The client learns of it through the answers to
        // these requests, which must come before the click.
        desk.Ask("AR");
        desk.Ask("A6");
        // The store is stocked before the click at frame 50, so that the button finds something to
        // sell.
        Purchases.Stock(
            """
            {
              "tId": "Z1",
              "pks": [
                { "pId": "2", "cot": 1.99, "gLt": [{ "gTe": "C", "quy": 12000 }, { "gTe": "K", "quy": 2, "cMRy": 2 }] },
                { "pId": "1", "cot": 0.99, "gLt": [{ "gTe": "C", "quy": 5000 }] }
              ]
            }
            """
        );
        FrameHooks.OnEnterFrame(Opened, () => Bg.C.album.popup!.Node.Descendant(button)!.Get<Button>()!.Click());
    }

    private static void GivePacks(DeskStand<AlbumDesk> desk)
    {
        desk.Desk.Do(
            desk.Player,
            (goods, _) =>
            {
                // Quantity comes before kind: 3 packs of kind 1, 12 of kind 2, 1 of kind 4 and 2
                // of kind 6. Kinds 3 and 5 stay without a gift, so OpenPack is best used with one
                // of the four given here.
                goods.Give([new(Good.Pack, 3, 1), new(Good.Pack, 12, 2), new(Good.Pack, 1, 4), new(Good.Pack, 2, 6)]);
                return true;
            }
        );
        desk.Ask("AR");
    }

    private static void OpenPack(int rarity, Action<AlbumProgress>? prepare = null)
    {
        var desk = Show(eViewState.pack, prepare);
        FrameHooks.OnEnterFrame(
            90,
            () =>
            {
                var packs = Bg.C.album.popup!.Node.FindAll<AlbumPackView>();
                // Relies on the page listing a view for each rarity in rising order, so rarity 6
                // is at index 5. The request below must name the same rarity as the clicked pack.
                packs[rarity - 1].button.Click();
                desk.Ask("AS", rarity);
            }
        );
    }

    /// <summary>
    /// Replaces the player's jokers with three that end at different times, 11 hours from now at
    /// the earliest, so none runs out during the exhibit.
    /// </summary>
    private static void GiveJokers(AlbumProgress progress) =>
        progress.Jokers = [
            new(1, 4, Now.Utc.AddHours(30)),
            new(2, 5, Now.Utc.AddHours(11)),
            new(3, 5, Now.Utc.AddHours(40)),
        ];

    private static DeskStand<AlbumDesk> ChooseJoker()
    {
        var desk = Show(eViewState.joker, GiveJokers);
        // The page with the jokers opens at frame 50. Callers that go on to choose a card wait
        // until frame 100.
        FrameHooks.OnEnterFrame(80, () => Bg.C.album.OnJokerPackClick(1));
        return desk;
    }

    private static void ShowPrize(eCollectType type)
    {
        Albums.Open();
        FrameHooks.OnEnterFrame(
            Opened,
            () =>
            {
                var album = Bg.C.album.viewedAlbum!;
                // The whole album has goods of its own. Both other types take those of the set at
                // index 3, the same number that ShowCollection receives below.
                var prize = type == eCollectType.album ? album.goods! : album.sets[3].goods!;
                // The last arm serves stickerAndSet, and would also catch a type that is added
                // later.
                IPrizeCollectionView view = type switch
                {
                    eCollectType.album => Bg.C.album.GetSubView<IAlbumCollectionView>()!,
                    eCollectType.set => Bg.C.album.GetSubView<ISetCollectionView>()!,
                    _ => Bg.C.album.GetSubView<IStickerSetCollectionView>()!,
                };
                view.ShowCollection(new(type, 3, prize, Goods.Read("{{C,250}}"), Goods.Read("{{C,750}}")));
            }
        );
    }
}
