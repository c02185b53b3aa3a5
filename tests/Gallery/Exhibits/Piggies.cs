namespace Kestrune.Gallery;

/// <summary>Both kinds of piggy bank, the simple one and the one with tiers.</summary>
public static class Piggies
{
    [Exhibit]
    public static void Piggy(Node screen) => Open(days: 9);

    /// <summary>A full piggy bank that will soon be gone.</summary>
    [Exhibit]
    public static void PiggyFull(Node screen) => Open(days: 1, balance: 25_000);

    [Exhibit]
    public static void PiggyMultiplier(Node screen) => Open(days: 9, multiplier: 1.5f);

    [Exhibit(After = 2.2)]
    public static void PiggyBreaks(Node screen)
    {
        Bg.C.goods.LoadCommonBundle();
        Open(days: 9);
        FrameHooks.OnEnterFrame(
            40,
            () =>
                Bg
                    .C.popups.GetActivePopup<PiggyPopup>()!
                    .BreakPiggy(new(new GoodCoins(14_250), new GoodGem(20)), 62_500)
        );
    }

    /// <summary>The lobby says once that the piggy bank is full.</summary>
    [Exhibit]
    public static void LobbyPiggy(Node screen)
    {
        Fill(days: 5, balance: 25_000, multiplier: 1);
        SampleLobby.Show();
    }

    /// <summary>After a game, coins fall into the piggy bank, which says that it is full.</summary>
    [Exhibit(After = 3.4)]
    public static void SummaryFullPiggy(Node screen) =>
        Endings.End("R", before: () => Fill(days: 5, balance: 25_000, multiplier: 1));

    /// <summary>The piggy bank with tiers.</summary>
    [Exhibit(After = 1.5)]
    public static void PiggyEvolution(Node screen) => OpenEvolution(tier: 2, coins: 14_250);

    [Exhibit(After = 2.8)]
    public static void PiggyEvolutionMillions(Node screen) => OpenEvolution(tier: 1, coins: 5_740_000, cap: 14_000_000);

    /// <summary>A first piggy bank, which costs nothing.</summary>
    [Exhibit(After = 2.8)]
    public static void PiggyEvolutionFree(Node screen) => OpenEvolution(tier: 1, coins: 840, cap: 4_000, cost: 0);

    [Exhibit(After = 1.5)]
    public static void PiggyEvolutionFull(Node screen) => OpenEvolution(tier: 5, coins: 25_000, boost: 1.25);

    [Exhibit(After = 1.5)]
    public static void PiggyEvolutionRush(Node screen) => OpenEvolution(tier: 4, coins: 2_500, rush: 2);

    /// <summary>A piggy bank with an advert that would put something into it.</summary>
    [Exhibit(After = 1.5)]
    public static void PiggyEvolutionAdvert(Node screen)
    {
        Bg.C.videoAds.Init(new SampleAdverts());
        Lobbies.Place("G", "clapper", """{ "gTe": "PC", "quy": 500 }""");
        OpenEvolution(tier: 2, coins: 14_250, boost: 1.5);
    }

    [Exhibit(After = 3.3)]
    public static void PiggyEvolutionBreaks(Node screen)
    {
        OpenEvolution(tier: 3, coins: 25_000);
        FrameHooks.OnEnterFrame(
            90,
            () => Bg.C.piggyEvolution.OnPiggyBreakMessageReceived(new(new GoodCoins(25_000), new GoodPicker(10)))
        );
        FrameHooks.OnEnterFrame(140, () => Bg.V.floatLayer.Descendant("tapArea")!.Get<Button>()!.Click());
    }

    /// <summary>A player who wants to break the piggy bank early is asked first. A boost raises only what is in it now.</summary>
    [Exhibit(After = 2.5)]
    public static void PiggyEvolutionAsk(Node screen)
    {
        OpenEvolution(tier: 1, coins: 5_740_000, boost: 1.25, cap: 14_000_000);
        FrameHooks.OnEnterFrame(90, () => Bg.V.floatLayer.Descendant("buy")!.Descendant("btn")!.Get<Button>()!.Click());
    }

    [Exhibit(After = 2.5)]
    public static void PiggyEvolutionTap(Node screen)
    {
        OpenEvolution(tier: 3, coins: 25_000);
        FrameHooks.OnEnterFrame(90, () => Bg.C.piggyEvolution.OnPiggyBreakMessageReceived(new(new GoodCoins(25_000))));
    }

    /// <summary>The piggy bank with tiers in the lobby.</summary>
    [Exhibit]
    public static void LobbyPiggyEvolution(Node screen)
    {
        SampleLobby.Fill();
        Fill(tier: 3, coins: 14_250, rush: 2);
        SampleLobby.Show();
    }

    private static void OpenEvolution(
        int tier,
        long coins,
        double boost = 1,
        double rush = 1,
        long cap = 25_000,
        double cost = 1.99
    )
    {
        SampleLobby.Fill();
        Fill(tier, coins, boost, rush, cap, cost);
        SampleLobby.Show();
        Bg.C.piggyEvolution.OpenPopup(show: true, fifo: true).Done();
    }

    /// <summary>Tells the client of a piggy bank with tiers, as a server would.</summary>
    public static void Fill(
        int tier,
        long coins,
        double boost = 1,
        double rush = 1,
        long cap = 25_000,
        double cost = 1.99
    )
    {
        Bg.M.isNewPiggy = true;
        Bg.C.goods.LoadCommonBundle();
        var (start, end) = (Now.Seconds - 60, Now.Seconds + 90_000);
        Answers.Receive(
            $"K1{{0,7,5,{tier},{coins},{Now.Seconds + 187_380},500,{cap},"
                + FormattableString.Invariant($"{cost},piggy-{tier},")
                + FormattableString.Invariant($"{boost},{(boost > 1 ? start : 0)},{(boost > 1 ? end : 0)},")
                + FormattableString.Invariant($"{rush},{(rush > 1 ? start : 0)},{(rush > 1 ? end : 0)},")
                + "{},,{{0,49,{}},{50,99,{{G,10}}},{100,100,{{PR,10}}}},"
                + (boost > 1 ? "{{K,1,0,3,0,1,3}}" : "{}")
                + ",{{piggy},{}}}"
        );
    }

    private static void Open(int days, double balance = 14_250, float multiplier = 1)
    {
        Fill(days, balance, multiplier);
        SampleLobby.Show();
        Bg.C.piggy.IsInitialized();
        Bg.C.popups.DisplayPopup(PiggyPopup.CreateAsync, PopupDisplayMode.ShowAndRemove).Done();
    }

    private static void Fill(int days, double balance, float multiplier)
    {
        SampleLobby.Fill();
        var piggy = Bg.M.piggy;
        (piggy.piggyId, piggy.packageId, piggy.cost) = (1, "piggy-2", 1.99f);
        (piggy.balance, piggy.cap, piggy.endDate) = (balance, 25_000, Now.Seconds + 86_400 * days + 3_725);
        (piggy.multiplier, piggy.multiplierStartDate) = (multiplier, Now.Seconds - 60);
        piggy.multiplierEndDate = Now.Seconds + 7_322;
        Bg.C.piggy.UpdatePiggyState();
    }
}
