/*
 * Ends a game in a running client and checks the summary popup: its words, sums and gains, the
 * talk about a rematch, and where its buttons lead. Open brings a game to its end, with an
 * optional change to the model made before the end, and returns once the summary is displayed and
 * takes clicks. Tell then plays in news about a rematch, while Text, Button and Terms read the
 * popup by the names of its nodes. Dispose also fails a test whose client has reported a problem.
 */
using System.Globalization;
using System.Text.Json.Nodes;
using Kestrune.Client.Game.Art;
using Kestrune.Gallery;
using Kestrune.LocalServer;

namespace Kestrune.Client.Tests.Game;

/// <summary>The result of a game: what it shows, how the players agree on another game, and where its buttons lead.</summary>
public sealed class SummaryTests : IDisposable
{
    /// <summary>
    /// Own and Theirs say in an "L6" message whose action it is, the player's or the opponent's.
    /// </summary>
    private const int Own = 0;
    private const int Theirs = 7;

    private readonly ClientStage _client = new();

    /// <summary>
    /// Asked for anew at each use, because there is no summary while another popup is in front of
    /// it.
    /// </summary>
    private static SummaryPopupBase Summary => Bg.C.game.GetSummary()!;

    public void Dispose()
    {
        Assert.Empty(_client.Problems);
        _client.Dispose();
    }

    /// <summary>
    /// A win of null means that the player lost. An empty kind of win reads like a plain one, "YOU
    /// WON".
    /// </summary>
    [Theory]
    [InlineData("R", "YOU WON", 1, 0)]
    [InlineData("", "YOU WON", 1, 0)]
    [InlineData("G", "GAMMON", 1, 0)]
    [InlineData("B", "BACKGAMMON", 1, 0)]
    [InlineData(null, "NOT THIS TIME", 0, 1)]
    public void Each_kind_of_end_has_its_word_and_is_counted_once(string? win, string word, int wins, int losses)
    {
        Open(win);
        string[] words = ["YOU WON", "GAMMON", "BACKGAMMON", "NOT THIS TIME"];
        // Single makes sure that exactly one of the four titles is there, so a title left over
        // from another kind of end would fail.
        Assert.Equal(word, Assert.Single(Titles()).Text);
        Assert.Equal((wins, losses), (Bg.M.player.numWins, Bg.M.player.numLoose));
        Assert.Equal("2 : 1", Text("txtScore"));

        IEnumerable<Label> Titles() =>
            Summary.Node.FindAll<Label>().Where(label => words.Contains(label.Text) && label.Node.Name != "word");
    }

    /// <summary>
    /// The stake of 1,000 is multiplied by the cube and by the height, so 1,000 ×4 ×3 makes 12,000.
    /// Where the product is more than was paid, a note says what capped it: 4,000 due but 3,500
    /// paid is put down to the loser with nothing left, to a winner whose 7,000 now is just twice
    /// the 3,500 won, or else to the game's limit.
    /// </summary>
    [Theory]
    [InlineData(true, 1, "R", 1000, "")]
    [InlineData(true, 2, "R", 2000, "1,000 ×2")]
    [InlineData(true, 4, "B", 12_000, "1,000 ×4 ×3 Backgammon")]
    [InlineData(false, 1, "G", -2000, "1,000 ×2 Gammon")]
    [InlineData(false, 2, "G", -4000, "1,000 ×2 ×2 Gammon")]
    [InlineData(false, 4, "R", -3500, "1,000 ×4 You had no more", 0, 99_000)]
    [InlineData(true, 2, "G", 3500, "1,000 ×2 ×2 Kostas had no more", 99_000, 0)]
    [InlineData(true, 2, "G", 3500, "1,000 ×2 ×2 You had no more", 7000, 99_000)]
    [InlineData(true, 2, "G", 3500, "1,000 ×2 ×2 This game’s limit", 99_000, 99_000)]
    // The double that was declined is on the cube, but isn't paid.
    [InlineData(false, 4, "R", -2000, "1,000 ×2", 50_000, 50_000, EndGameCommand.LOSS_TYPE_DECLINE)]
    public void Both_players_read_the_factors_that_made_the_sum(
        bool won,
        int cube,
        string height,
        int coins,
        string factors,
        long own = 50_000,
        long their = 50_000,
        string ending = ""
    )
    {
        // The model is changed before the summary opens, as the factors are worked out from it
        // when shown. The opponent's ending is set too, because a declined double halves the cube
        // that counts: 4 on the cube is read as ×2.
        Open(
            won ? height : null,
            () =>
            {
                (Bg.M.game.doubleValue, Bg.M.game.winType, Bg.M.game.gameBalance) = (cube, height, coins);
                Bg.M.player.SetBalanceImmediately(own);
                (Bg.M.opponent.balance, Bg.M.opponent.lossType) = (their, ending);
            }
        );
        // The sum is shown without a sign, for a loss as for a win.
        Assert.Equal(Currency.Long(Math.Abs(coins)), Text("txtWinPrice"));
        Assert.Equal(factors, Terms());
    }

    [Fact]
    public void A_limit_says_what_was_paid_when_a_voucher_adds_to_it()
    {
        // A gammon at 1,000 is worth 2,000, and the voucher adds 1,000, which makes 3,000. Only
        // 2,000 came in, so the game itself paid 1,000, and the note gives that number.
        Open(
            "G",
            () =>
            {
                (Bg.M.game.usedVoucher, Bg.M.game.doubleValue, Bg.M.game.gameBalance) = (true, 1, 2000);
                // The coins for a new level came with the result, and weren't there to lose.
                (Bg.M.game.lastLevel, Bg.M.levelUp.bonusCoins) = (Bg.M.player.level - 1, 5000);
                // Of these 7,000 coins, 5,000 are for the level and 2,000 from the game, so the
                // player began with none. Without taking off the level's coins, the limit would
                // seem to lie elsewhere.
                Bg.M.player.SetBalanceImmediately(7000);
            }
        );
        Assert.Equal("1,000 ×2 +1,000 You had no more: 1,000", Terms());
    }

    /// <summary>
    /// Compares the popup's arithmetic with that of the server's own GameRules, so that the two
    /// can't drift apart unnoticed. One summary is opened and its factors are shown again for each
    /// combination, which is much quicker than ending 96 games.
    /// </summary>
    [Fact]
    public void What_the_server_pays_for_a_game_is_the_sum_of_the_shown_terms()
    {
        Open("R");
        var game = Bg.M.game;
        var factors = Summary.Node.Find<SummaryFactors>()!;
        var sizes = Summary.Node.Descendant("sizes")!;
        var count = 0;
        foreach (var cube in new[] { 1, 2, 4, 8 })
        foreach (var win in Enum.GetValues<Win>())
        foreach (var forPoint in new[] { 0, 5 })
        foreach (var hasVoucher in new[] { false, true })
        foreach (var hasWon in new[] { false, true })
        {
            var rules = new GameRules { Bet = 100, CoinsForPoint = forPoint };
            var result = new GameResult(Side.White, win, Ending.PlayedOut, cube, Points: 77);
            var sign = hasWon ? 1 : -1;
            (game.gameBet, game.doubleValue, game.winType) = (rules.Bet, cube, $"{"RGB"[(int)win - 1]}");
            game.coinsForPointsDeltaBalance = sign * forPoint * rules.PaidPoints(result);
            game.usedVoucher = hasVoucher;
            // The voucher adds the stake after a loss too. A loss of 200 with a voucher for 100
            // gives −100, which the popup has to show as 100 ×2 −100.
            game.gameBalance = sign * rules.Coins(result) + (hasVoucher ? rules.Bet : 0);
            factors.Show("");
            // The terms are hidden when there is nothing but the stake to show, and then the stake
            // stands for the sum.
            var terms = sizes.Parent!.IsActiveInTree ? Terms() : $"{rules.Bet}";
            Assert.Equal((Math.Abs(game.gameBalance), false), (Sum(terms), Summary.Node.Descendant("note")!.Active));
            count++;
        }
        // Four cubes, three kinds of win and three choices of two make 96. The count fails when a
        // new kind of win is added, which needs its own letter above.
        Assert.Equal(96, count);

        static long Sum(string terms)
        {
            // The terms are worked off from left to right, without precedence: "1,000 ×2 +1,000"
            // goes from 0 to 1,000, 2,000 and 3,000. Words such as "Gammon" hold no digit and are
            // left out.
            var sum = 0L;
            foreach (var term in terms.Split(' ').Where(term => term.Any(char.IsDigit)))
            {
                var number = long.Parse(term.Trim('×', '+', '−'), NumberStyles.Number, CultureInfo.InvariantCulture);
                sum =
                    term[0] == '×' ? sum * number
                    : term[0] == '−' ? sum - number
                    : sum + number;
            }
            return sum;
        }
    }

    /// <summary>
    /// The player's own reason is read from the game's looseType, while the winner's test below
    /// sets the opponent's lossType.
    /// </summary>
    [Theory]
    [InlineData("", "")]
    [InlineData(EndGameCommand.LOSS_TYPE_TIMER, "Your time ran out")]
    [InlineData(EndGameCommand.LOSS_TYPE_DECLINE, "You didn’t accept the double")]
    public void The_loser_reads_why_where_the_board_doesnt_tell(string type, string reason)
    {
        Open(null, () => Bg.M.game.looseType = type);
        Assert.Equal(reason, Text("reason"));
    }

    [Theory]
    [InlineData("", "")]
    [InlineData(EndGameCommand.LOSS_TYPE_QUIT, "Kostas resigned")]
    [InlineData(EndGameCommand.LOSS_TYPE_TIMER, "Kostas ran out of time")]
    [InlineData(EndGameCommand.LOSS_TYPE_CONNECTION, "Kostas lost the connection")]
    [InlineData(EndGameCommand.LOSS_TYPE_DECLINE, "Kostas declined the double")]
    public void The_winner_reads_why_while_checkers_still_stand_on_the_board(string type, string reason)
    {
        Open("R", () => Bg.M.opponent.lossType = type);
        Assert.Equal(reason, Text("reason"));
    }

    /// <summary>
    /// The flag in the local data decides whether the explanation appears, so it has to be saved
    /// before the summary opens.
    /// </summary>
    [Theory]
    [InlineData(false, "You hadn’t borne off a checker, so it counts double.")]
    [InlineData(true, "")]
    public void The_first_gammon_says_why_it_counts_double(bool wasExplained, string reason)
    {
        Bg.M.localData.SaveBool("gammon explained", wasExplained);
        Open(null, () => Bg.M.game.winType = "G");
        Assert.Equal(reason, Text("reason"));
    }

    /// <summary>
    /// A multiplier above 1 is named beside the unchanged 80. One of 0.5 isn't named but changes
    /// the number, 80 / 0.5 = 160, and 0 is treated like no multiplier.
    /// </summary>
    [Theory]
    [InlineData(1, "80", "")]
    [InlineData(2, "80", "×2")]
    [InlineData(1.25, "80", "×1.25")]
    [InlineData(0.5, "160", "")]
    [InlineData(0, "80", "")]
    public void Experience_is_shown_with_its_boost(double multiplier, string shown, string boost)
    {
        Open("R", () => Bg.M.game.xpMultiplayer = (float)multiplier);
        Assert.Equal((shown, boost), (Text("txtXpAmount"), Text("txtXpBoost")));
    }

    /// <summary>
    /// The remark needs all three: a game that was resigned or ran out of time, no experience
    /// gained, and a game that wasn't for the stake alone. The last three rows each break one of
    /// them.
    /// </summary>
    [Theory]
    [InlineData("R", EndGameCommand.LOSS_TYPE_QUIT, 0, false, true)]
    [InlineData(null, EndGameCommand.LOSS_TYPE_TIMER, 0, false, true)]
    [InlineData("R", EndGameCommand.LOSS_TYPE_QUIT, 80, false, false)]
    [InlineData("R", EndGameCommand.LOSS_TYPE_DECLINE, 0, false, false)]
    // Players who have met too often today are told before the game that only the stake counts.
    [InlineData("R", EndGameCommand.LOSS_TYPE_QUIT, 0, true, false)]
    public void Who_gets_nothing_for_a_game_given_up_at_once_reads_why(
        string? win,
        string type,
        double experience,
        bool isForStakeAlone,
        bool isTooShort
    )
    {
        Open(
            win,
            () =>
                (Bg.M.opponent.lossType, Bg.M.game.gameXP, Bg.M.game.isForStakeAlone) = (
                    type,
                    experience,
                    isForStakeAlone
                )
        );
        Assert.Equal(isTooShort, Summary.Node.Descendant("remark")!.IsActiveInTree);
    }

    [Fact]
    public void Coins_and_experience_are_added_to_what_there_was_before()
    {
        Open("G");
        Assert.Equal("4,000", Text("txtWinPrice"));
        var header = Summary.Node.Find<GameHeaderView>()!;
        // The header is still invisible when the summary opens, and the counting waits for it so
        // that the player sees the old balance first: 44,250, then 4,000 more.
        Assert.Equal(0, header.balanceItemView.Node.Parent!.Alpha);
        Assert.True(_client.Stage.RunUntil(() => header.HasComeIn, 4));
        _client.Run(0.4);
        Assert.Equal("44,250", Text("balance"));
        _client.Run(5);
        Assert.Equal(("48,250", "9", "72%"), (Text("balance"), Text("levelTxt"), Text("progressPercentageTxt")));
    }

    [Theory]
    [InlineData(9, "9", "60%")]
    // The level was already celebrated before this result, so its bar begins at 0.
    [InlineData(8, "9", "0%")]
    public void The_level_rises_from_where_the_player_last_saw_it(int levelBefore, string level, string progress)
    {
        Open("G", () => Bg.M.game.lastLevel = levelBefore);
        Assert.Equal((level, progress), (Text("levelTxt"), Text("progressPercentageTxt")));
        // Both cases end at the same level and share, as lastLevel changes only where the bar
        // begins.
        _client.Run(7);
        Assert.Equal(("9", "72%"), (Text("levelTxt"), Text("progressPercentageTxt")));
    }

    [Fact]
    public void The_result_may_be_closed_while_coins_and_experience_are_counted()
    {
        Open("G");
        var header = Summary.Node.Find<GameHeaderView>(includeInactive: true)!;
        Assert.True(_client.Stage.RunUntil(() => header.HasComeIn, 4));
        // This stops in the middle of the counting. The experience then changes and the popups are
        // closed, so whatever the counting still had to do meets a new value and no summary.
        _client.Run(0.48);
        Bg.M.player.xp++;
        Bg.C.popups.ClearAllPopups();
        // RunUntil has to give up: a PrizeAmount that turns up within this time would have
        // outlived the popup.
        Assert.False(_client.Stage.RunUntil(() => Scene.Current.Root.Find<PrizeAmount>() != null, 2));
    }

    /// <summary>
    /// In a pack's code the digit is its rarity, and a letter tells what improved it: r a bonus
    /// rarity, j a joker, a an ace boost. Only one logo is shown, and the joker goes before the
    /// rarity, which goes before the ace.
    /// </summary>
    [Theory]
    [InlineData("2 5r 3j", "jokerRushLogo")]
    [InlineData("2 5r 3a", "rarityManiaLogo")]
    [InlineData("3a", "aceBoostLogo")]
    [InlineData("3", "")]
    [InlineData("", "")]
    public void Packs_lie_beside_the_result_with_the_logo_of_what_improved_them(string packs, string logo)
    {
        var names = packs.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        Open("R", () => Bg.M.game.obtainedPacks = [.. names.Select(Pack)]);
        var view = Summary.Node.Find<SummaryPacks>(includeInactive: true)!.Node;
        Assert.Equal(names.Length > 0, view.Active);
        Assert.Equal(names.Length, view.Descendant("packsContainer")!.Children.Count(child => child.Active));
        // The names of all logos found are joined, so a second logo would spoil the comparison as
        // much as a wrong one.
        Assert.Equal(
            logo,
            string.Concat(
                view.FindAll<Label>()
                    .Select(label => label.Node.Name)
                    .Where(name => name.EndsWith("Logo", StringComparison.Ordinal))
            )
        );

        static AlbumAwardPackModel Pack(string name) =>
            new()
            {
                maxRarity = name[0] - '0',
                bonusRarity = name.EndsWith('r') ? 2 : 0,
                isJoker = name.EndsWith('j'),
                isAceBoost = name.EndsWith('a'),
            };
    }

    /// <summary>
    /// The opponent's request speaks to the player by the player's own name, and is the only news
    /// here that can be answered. A status of 1 means that the opponent has left, whatever the
    /// action says.
    /// </summary>
    [Theory]
    [InlineData(0, RematchCommand.REMATCH_REQUEST, Own, "Waiting for an answer", false)]
    [InlineData(0, RematchCommand.REMATCH_REQUEST, Theirs, "Ines, one more?", true)]
    [InlineData(0, RematchCommand.REMATCH_DONTWANT, Theirs, "Maybe later", false)]
    [InlineData(0, RematchCommand.REMATCH_CANCEL, Theirs, "Maybe later", false)]
    [InlineData(0, RematchCommand.REMATCH_TIMEOUT, Own, "Time’s up", false)]
    [InlineData(1, RematchCommand.REMATCH_REQUEST, Own, "Kostas has left", false)]
    [InlineData(1, RematchCommand.REMATCH_ACCEPT, Own, "Kostas has left", false)]
    public void The_talk_about_another_game_is_shown(int status, int action, int who, string says, bool canAnswer)
    {
        Open("R");
        // The buttons are switched off first, as after an accepted rematch, so the checks below
        // prove that the news of the departure switches the new game's button on again.
        if (action == RematchCommand.REMATCH_ACCEPT)
            Summary.DisableButtons();
        Tell(status, action, who);
        Assert.Equal(says, Text("bubbleTxt"));
        Assert.Equal(canAnswer, Button("rematchBtn").Interactable);
        Assert.True(Button("newGameBtn").Interactable);
        Assert.False(Summary.rematchGame);
    }

    [Fact]
    public void Names_are_shown_as_their_owners_wrote_them()
    {
        Open("R", () => (Bg.M.player.nickname, Bg.M.opponent.nickname) = ("<b>Max</b> <sprite=0>", "<size=90>Moritz"));
        Tell(0, RematchCommand.REMATCH_REQUEST, Theirs);
        Assert.Equal("<b>Max</b> <sprite=0>", Shown("txtPlayerName"));
        Assert.Equal("<size=90>Moritz", Shown("txtOpponentName"));
        Assert.Equal("<b>Max</b> <sprite=0>, one more?", Shown("bubbleTxt"));

        // Reads the text after layout, where markup would already have been taken out of it. The
        // word joiner U+2060 is invisible and is removed before the comparison.
        static string Shown(string name) =>
            Summary.Node.Descendant(name)!.Get<Label>()!.Layout.Text.Replace("\u2060", "");
    }

    [Fact]
    public void An_offer_that_nobody_hears_can_be_made_again()
    {
        Open("R");
        // No answer arrives, so the button must come back by itself and no rematch may be noted.
        Button("rematchBtn").Click();
        _client.Run(0.1);
        Assert.True(Button("rematchBtn").Interactable);
        Assert.False(Summary.rematchGame);
    }

    /// <summary>
    /// The stake is 1,000, so 1,000 coins are just enough for another game and 999 lead to the
    /// lobby with the popup about missing funds.
    /// </summary>
    [Theory]
    [InlineData("closeButton", 1000, BgViewState.Lobby, null)]
    [InlineData("newGameBtn", 1000, BgViewState.Game, typeof(FindGamePopup))]
    [InlineData("newGameBtn", 999, BgViewState.Lobby, typeof(InsufficientFundsPopup))]
    [InlineData("rematchBtn", 999, BgViewState.Lobby, typeof(InsufficientFundsPopup))]
    public void Each_button_leads_where_it_says(string button, long coins, BgViewState screen, Type? popup)
    {
        Open(null);
        // The balance is set only after the summary has opened, so it decides about the next game
        // and leaves the finished one alone.
        Bg.M.player.SetBalanceImmediately(coins);
        Button(button).Click();
        _client.Run(1.5);
        Assert.Equal(screen, Bg.V.currentViewState);
        Assert.Equal(popup, Bg.C.popups.activePopup?.GetType());
        Assert.Equal(0, Bg.M.gameCollection.firstGameId);
    }

    [Fact]
    public void Who_can_not_pay_for_a_rematch_is_told_so_and_comes_back_to_the_result()
    {
        Open("R");
        Tell(2, RematchCommand.REMATCH_ACCEPT, Own);
        _client.Run(1.5);
        Assert.IsType<InsufficientFundsPopup>(Bg.C.popups.activePopup);
        Bg.C.popups.activePopup.OnCloseClick();
        _client.Run(1.5);
        // Closing the popup must bring the summary back as the active one, with the game view
        // still behind it.
        Assert.Equal((Summary, BgViewState.Game), (Bg.C.popups.activePopup, Bg.V.currentViewState));
    }

    [Fact]
    public void The_plus_beside_the_coins_leads_to_the_store()
    {
        Open("R");
        _client.Run(4);
        Button("plusButton").Click();
        _client.Run(2);
        Assert.Equal(BgViewState.Lobby, Bg.V.currentViewState);
        Assert.IsType<MessagePopup>(Bg.C.popups.activePopup);
    }

    [Fact]
    public void A_popup_that_comes_between_changes_nothing()
    {
        Open("R");
        // These two settings live in the popup, and have to survive its being covered and shown
        // again.
        Summary.AddPostGameAction(SummaryPopupBase.PostGameAction.Challenges);
        Summary.SetRematchGame(true);
        Bg.C.popups.DisplayPopup(MessagePopup.Create("?"), PopupDisplayMode.ShowAndKeep);
        _client.Run(1);
        Assert.Null(Bg.C.game.GetSummary());
        Bg.C.popups.ClosePopUp();
        _client.Run(2);
        Assert.True(Summary.rematchGame);
        // Showing the summary a second time must not count the win again.
        Assert.Equal(1, Bg.M.player.numWins);
        Assert.Equal(BgViewState.Game, Bg.V.currentViewState);
    }

    [Fact]
    public void Who_has_too_little_for_another_game_can_buy_it_beside_the_end()
    {
        Open(
            null,
            () =>
            {
                // Stock and balance are set before the end, because the summary decides on its
                // offer when it opens.
                Purchases.Stock();
                Bg.M.player.SetBalanceImmediately(120);
            }
        );
        var place = Summary.Node.Descendant("personalBanner")!;
        Assert.Equal(("5,000", "$0.99"), (Text("coinsTxt"), Text("costText")));

        // The result is still there after the news that the payment has failed.
        place.Descendant("bannerButton")!.Get<Button>()!.Click();
        // The shop's answer is given by hand, here as a failed payment, so no real purchase is
        // involved.
        Bg.C.store.purchases.OnPurchaseCompletedCallback!(new("coins-1", null));
        _client.Run(1);
        Assert.IsType<PaymentUnSuccessfulPopup>(Bg.C.popups.activePopup);
        Bg.C.popups.activePopup!.OnCloseClick();
        Assert.True(_client.Stage.RunUntil(() => Bg.C.game.IsSummaryDisplayed(), 9));

        ((IPurchasePopup)Summary).TryPurchase(new(new GoodCoins(5000)), -1);
        _client.Run(1);
        Assert.IsType<PaymentSuccessfulPopup>(Bg.C.popups.activePopup);
        Bg.C.popups.activePopup!.Node.Descendant("okButton")!.Get<Button>()!.Click();
        Assert.True(_client.Stage.RunUntil(() => Bg.C.game.IsSummaryDisplayed(), 9));
        Assert.False(place.Active);
        // The 120 coins from before and the 5,000 bought; the failed payment has added nothing.
        Assert.Equal(5120, Bg.M.player.balance);
    }

    [Fact]
    public void Whoever_has_won_enough_elsewhere_is_offered_no_coins_beside_the_end()
    {
        // The lobby will tell the player of this prize.
        Bg.M.player.goodsOnShow.Add(new(new GoodCoins(5000)));
        // Stock and balance are those of the test above, so the waiting prize alone makes the
        // difference.
        Open(
            null,
            () =>
            {
                Purchases.Stock();
                Bg.M.player.SetBalanceImmediately(120);
            }
        );
        Assert.False(Summary.Node.Descendant("personalBanner")!.Active);
    }

    [Fact]
    public void An_offer_beside_the_end_leaves_when_its_time_is_up()
    {
        Open(null);
        // The offer ends 3 seconds from now, and the run of 4 below goes past that. Three dollar
        // signs let the JSON keep its own braces, so that only the triple ones are filled in.
        var zone = IMSModelParser.ParseInteractionZone(
            "deal",
            JsonNode
                .Parse(
                    $$$"""{"vLt":{"exs":{{{Now.Seconds + 3}}}},"acs":[{"aId":2,"dCt":{"gLt":[{"gTe":"C","quy":9}]}}]}"""
                )!
                .AsObject()
        );
        var banner = SummaryPersonalBanner.Create(IMSModelParser.ParseCashierItem(zone!, 0), Summary.Node, zone);
        Assert.True(banner.Node.Active);
        _client.Run(4);
        Assert.False(banner.Node.Active);
    }

    [Theory]
    [InlineData("closeButton")]
    [InlineData("newGameBtn")]
    [InlineData("rematchBtn")]
    public void Who_wants_a_picture_of_every_win_gets_one_however_they_go_on(string button)
    {
        var root = Directory.CreateTempSubdirectory("kestrune");
        var folders = new Folders("kestrune", root.FullName);
        // The folders are replaced before the game ends, so the picture goes into a temporary
        // directory.
        Scene.Current.SetSingle(folders);
        Open("G");
        // The box isn't in sight at this point, yet its toggle can be set, and it's the toggle
        // that the buttons go by.
        Assert.False(Summary.Node.Descendant("shareChk")!.IsActiveInTree);
        Summary.Node.Descendant("shareChk")!.Get<Toggle>()!.IsOn = true;
        Summary.Node.Descendant(button)!.Find<Button>()!.Click();
        _client.Run(1);
        Assert.Single(Directory.GetFiles(folders.Pictures, "*.png"));
        root.Delete(recursive: true);
    }

    /// <summary>
    /// Gives the kind of win, or null for a loss. The change runs before the end is played, so it
    /// can shape what the summary reads as it opens.
    /// </summary>
    private void Open(string? win, Action? change = null)
    {
        Endings.End(win, before: change);
        Assert.True(_client.Stage.RunUntil(() => Bg.C.game.IsSummaryDisplayed(), 5));
        // The buttons ignore clicks at first, while the sum is counted up.
        _client.Run(1.3);
    }

    /// <summary>
    /// Sends news about a rematch for the same game number as the results, and lets the client act
    /// on it.
    /// </summary>
    private void Tell(int status, int action, int who)
    {
        Bg.C.commander.ExecuteCommand(QuillmarMessages.Create("L6", 1204, status, action, who, 20));
        _client.Run();
    }

    /// <summary>The terms that make the sum, and what stands below them, as in "1,000 ×2 ×3 Backgammon −1,000".</summary>
    private static string Terms()
    {
        // The cube and the checkers are painted and have no text of their own, so their factors
        // come from the painters. Labels are told apart by name, and the rest gives an empty text
        // that is dropped at the end.
        var shown = Summary
            .Node.Descendant("factors")!
            .FindAll<Graphic>()
            .Select(graphic =>
                (graphic as Panel)?.Painter switch
                {
                    CubePainter face => $"×{face.Text}",
                    CheckerPainter checker => $"×{checker.Count}",
                    _ => graphic.Node.Name switch
                    {
                        "pointsText" => $"+{((Label)graphic).Text}",
                        "voucherText" => Text("voucherSign") + ((Label)graphic).Text,
                        "stakeText" or "heightName" or "note" => ((Label)graphic).Text,
                        _ => "",
                    },
                }
            );
        return string.Join(' ', shown.Where(text => text.Length > 0));
    }

    /// <summary>
    /// Descendant finds hidden nodes too, so a matching text alone doesn't prove that the label is
    /// in sight.
    /// </summary>
    private static string Text(string name) => Summary.Node.Descendant(name)!.Get<Label>()!.Text;

    private static Button Button(string name) => Summary.Node.Descendant(name)!.Get<Button>()!;
}
