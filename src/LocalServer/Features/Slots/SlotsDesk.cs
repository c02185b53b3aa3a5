using System.Text.Json.Nodes;

namespace Kestrune.LocalServer.Features;

/// <summary>The slot machines: takes the stake, draws a spin and pays what it wins, all in one transaction.</summary>
public sealed class SlotsDesk(FeatureHost host, SlotMachines machines) : FeatureDesk(host, "slots")
{
    /// <summary>The kind of document that stores a player's free games.</summary>
    public const string FreeGames = "free games";

    private const int NotLoggedIn = 800;
    private const int WrongBet = 900;
    private const int TooPoor = 1001;
    private const int NotOpen = 5001;

    /// <summary>A bet above the lowest only suits players whose coins pay for this many spins.</summary>
    private const int SpinsInPurse = 400;

    /// <summary>
    /// The measure for which the plan's bets are meant. From twice this measure on, players can also make higher bets.
    /// </summary>
    private const long UsualMeasure = 4000;

    /// <summary>The factors by which bets can grow, the largest first.</summary>
    private static readonly int[] Growth = [1000, 500, 200, 100, 50, 20, 10, 5, 2, 1];

    public SlotsDesk(FeatureHost host)
        : this(host, SlotMachines.Load()) { }

    public override void Register(CommandTable commands) { }

    public override void Register(ApiTable api)
    {
        Add(api, "initThreeReelsSlot", (work, player, _) => Describe(work, player, machines.Three));
        Add(api, "spinThreeReelsSlot", (work, player, request) => Spin(work, player, request, machines.Three));
        Add(api, "initFiveReelsSlot", (work, player, _) => Describe(work, player, machines.Five));
        Add(api, "spinFiveReelsSlot", (work, player, request) => Spin(work, player, request, machines.Five));
    }

    /// <summary>Changes or reads the goods of a player.</summary>
    public void Own(long player, Action<Belongings> change) => Store.Do(work => change(new(work, player)));

    /// <summary>Sets how many free games a player has on the machine with five reels.</summary>
    [HttpCheat("admin/slots", "setFreeGames")]
    public void SetFreeGames(long player, int games) =>
        Store.Do(work => work.Write(FreeGames, player, new SlotFreeGames(games, games, machines.Five.Bets[0])));

    /// <summary>Does nothing, since messages lead players to the machines.</summary>
    protected override void SendPlan(Session session) { }

    /// <summary>
    /// The index of the bet that suits the player's coins: the more there are, the higher it is, up to the middle one.
    /// </summary>
    private static int FirstBet(int[] bets, long coins) =>
        Math.Clamp(Array.FindLastIndex(bets, bet => (long)bet * SpinsInPurse <= coins), 0, bets.Length / 2);

    /// <summary>The lists of bets that suit the player's measure or a lower one, those with the highest bets first.</summary>
    private static IEnumerable<int[]> BetsOf(Transaction work, long player, ISlotMachine machine)
    {
        var measure = Accounts.Read(work, player).Measure;
        return Growth
            .Where(times => times == 1 || times * UsualMeasure <= measure)
            .Select(times => machine.Bets.Select(bet => bet * times).ToArray());
    }

    private static JsonObject Describe(Transaction work, long player, ISlotMachine machine)
    {
        var coins = new Belongings(work, player).Count(Good.Coins);
        var free = FreeGamesOf(work, player, machine);
        var known = BetsOf(work, player, machine).ToArray();
        // A player who can't afford the usual bets is offered lower ones.
        var bets =
            Array.Find(known, bets => bets[^1] <= coins && Suits(bets)) ?? Array.FindLast(known, Suits) ?? known[^1];
        return ApiTable.Success(
            ("cBe", coins),
            ("iTIx", free.Left > 0 ? Array.IndexOf(bets, free.Bet) : FirstBet(bets, coins)),
            ("bLt", new JsonArray([.. bets.Select(bet => (JsonNode)bet)])),
            ("pTMr", new JsonArray([.. bets.Select(bet => (JsonNode)(bet / bets[0]))])),
            ("fSAe", free.Left),
            ("fSWn", free.Won)
        );

        // Free games are played for the stake that has won them.
        bool Suits(int[] bets) => free.Left == 0 || bets.Contains(free.Bet);
    }

    /// <summary>Plays a spin. A free one has the stake of the spin that has won it.</summary>
    private JsonObject Spin(Transaction work, long player, JsonObject request, ISlotMachine machine)
    {
        var free = FreeGamesOf(work, player, machine);
        var goods = new Belongings(work, player);
        int bet;
        if (free.Left > 0)
            (bet, free) = (free.Bet, free with { Left = free.Left - 1 });
        else if (
            request["tBt"] is not JsonValue value
            || !value.TryGetValue(out bet)
            || !BetsOf(work, player, machine).Any(bets => bets.Contains(bet))
        )
            return ApiTable.Refusal(WrongBet);
        else if (!goods.Take(Good.Coins, bet))
            return ApiTable.Refusal(TooPoor);
        else
            free = new(0, 0, bet);
        var result = machine.Play(Chance, bet);
        goods.Give(new Good(Good.Coins, result.Wins.Sum()));
        free = free with { Left = free.Left + result.FreeGames, Won = free.Won + result.FreeGames };
        if (machine is FiveReelMachine)
            work.Write(FreeGames, player, free);
        return ApiTable.Success(
            ("cBe", goods.Count(Good.Coins)),
            ("tPt", result.Wins.Sum()),
            ("sRt", new JsonArray([.. result.Symbols.Select(name => (JsonNode)name)])),
            ("lPts", new JsonArray([.. result.Wins.Select(win => (JsonNode)win)])),
            ("fSLt", free.Left),
            ("fSWn", free.Won)
        );
    }

    private static SlotFreeGames FreeGamesOf(Transaction work, long player, ISlotMachine machine) =>
        (machine is FiveReelMachine ? work.Read<SlotFreeGames>(FreeGames, player) : null) ?? new(0, 0, 0);

    private void Add(ApiTable api, string command, Func<Transaction, long, JsonObject, JsonObject> answer) =>
        api.Add(
            command,
            (request, session) =>
                session is not { IsLoggedIn: true, PlayerId: var player }
                    ? ApiTable.Refusal(NotLoggedIn)
                    : Store.Do(work =>
                        IsOpenTo(work, player) ? answer(work, player, request) : ApiTable.Refusal(NotOpen)
                    )
        );
}

/// <summary>A player's free games, which wait while the player is away.</summary>
/// <param name="Won">How many free games the last paid spin and the free ones after it have won.</param>
/// <param name="Bet">The stake for which the free games are played.</param>
public sealed record SlotFreeGames(int Left, int Won, int Bet);
