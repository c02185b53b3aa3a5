using System.Text.Json.Nodes;

namespace Kestrune.LocalServer.Features;

/// <summary>The slot machine: takes the stake, draws the spin and pays what it wins, all in one piece.</summary>
public sealed class SlotsDesk(FeatureHost host, SlotMachine machine) : FeatureDesk(host, "slots")
{
    private const int NotLoggedIn = 800;
    private const int WrongBet = 900;
    private const int TooPoor = 1001;
    private const int NotOpen = 5001;

    /// <summary>The machine begins with the highest bet of which the player could pay so many.</summary>
    private const int SpinsInPurse = 50;

    public SlotsDesk(FeatureHost host)
        : this(host, SlotMachine.Load()) { }

    public override void Register(CommandTable commands) { }

    public override void Register(ApiTable api)
    {
        Add(api, "initThreeReelsSlot", (_, goods) => Describe(goods));
        Add(api, "spinThreeReelsSlot", Spin);
    }

    /// <summary>Changes or reads what a player owns.</summary>
    public void Own(long player, Action<Belongings> change) =>
        Store.Do(work =>
        {
            change(new(work, player, Time));
            return true;
        });

    /// <summary>Messages lead to it.</summary>
    protected override void SendPlan(Session session) { }

    /// <summary>One spin for a player who has the level.</summary>
    public JsonObject Spin(JsonObject request, Belongings goods)
    {
        if (request["tBt"] is not JsonValue value || !value.TryGetValue(out int bet) || !machine.Bets.Contains(bet))
            return ApiTable.Refusal(WrongBet);
        if (!goods.Take(Good.Coins, bet))
            return ApiTable.Refusal(TooPoor);
        var spin = machine.Draw(Chance);
        var wins = Enumerable.Range(0, machine.Lines.Length).Select(line => machine.PayOf(spin, line) * bet).ToArray();
        goods.Give(new Good(Good.Coins, wins.Sum()));
        var reply = ApiTable.Success();
        reply["cBe"] = goods.Count(Good.Coins);
        reply["tPt"] = wins.Sum();
        reply["sRt"] = new JsonArray([.. machine.Show(spin).Select(name => (JsonNode)name)]);
        reply["lPts"] = new JsonArray([.. wins.Select(win => (JsonNode)win)]);
        reply["fSLt"] = 0;
        reply["fSWn"] = 0;
        return reply;
    }

    private JsonObject Describe(Belongings goods)
    {
        var coins = goods.Count(Good.Coins);
        var reply = ApiTable.Success();
        reply["cBe"] = coins;
        reply["iTIx"] = Math.Max(0, Array.FindLastIndex(machine.Bets, bet => bet * SpinsInPurse <= coins));
        reply["bLt"] = new JsonArray([.. machine.Bets.Select(bet => (JsonNode)bet)]);
        reply["pTMr"] = new JsonArray([.. machine.Bets.Select(bet => (JsonNode)(bet / machine.Bets[0]))]);
        reply["fSAe"] = 0;
        return reply;
    }

    private void Add(ApiTable api, string command, Func<JsonObject, Belongings, JsonObject> answer) =>
        api.Add(
            command,
            (request, session) =>
                session is not { IsLoggedIn: true, PlayerId: var player }
                    ? ApiTable.Refusal(NotLoggedIn)
                    : Store.Do(work =>
                        IsOpenTo(work, player)
                            ? answer(request, new Belongings(work, player, Time))
                            : ApiTable.Refusal(NotOpen)
                    )
        );
}
