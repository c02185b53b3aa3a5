using System.Text.Json.Nodes;
using Kestrune.Wire;
using static Kestrune.LocalServer.Named;

namespace Kestrune.LocalServer.Features;

/// <summary>Offers the dice board to clients that ask over HTTP.</summary>
public sealed partial class DiceBoardDesk
{
    private const string HttpCheat = "monopoly/cheats";

    /// <summary>Turns a group with a single good into that good's JSON.</summary>
    private static readonly Naming OnlyGood = value => Good(((CompositeParam)value)[0]);

    /// <summary>
    /// Turns the list of chests into a JSON object with a member for each. Clients don't use the members' names.
    /// </summary>
    private static readonly Naming Chests = value => new JsonObject(
        ((CompositeParam)value).Params.Select(
            (chest, index) =>
                KeyValuePair.Create($"{index}", Members(("rarity", Number), ("potentialGoods", Goods))(chest))
        )
    );

    private static readonly (string, Naming)[] PlanNames =
    [
        ("pId", Number),
        ("sDe", Number),
        ("eDe", Number),
        ("dBl", Number),
        Looks,
        ("chs", Chests),
    ];

    private static readonly (string, Naming)[] ProgressNames =
    [
        ("pSs", Text),
        ("tSe", Text),
        ("oOPDe", Number),
        ("dBe", Number),
        ("pTLn", Number),
        ("cTOd", Number),
        ("pJPs", Goods),
        ("tJPs", Goods),
        ("bHTd", Number),
        ("bHBe", Number),
        ("pEDe", Number),
        ("oOPPe", Number),
        ("bLDEe", Number),
        ("nTPJt", Number),
        ("gITd", Number),
        ("gIBe", Number),
        ("sGs", List(OnlyGood)),
        ("gBe", Number),
        ("gBd", List(tile => new JsonObject { ["monopolyTile"] = OnlyGood(tile) })),
        ("nRAd", Number),
    ];

    private static readonly (string, Naming)[] RollNames =
    [
        ("dRe", Number),
        ("cBa", Number),
        ("dBa", Number),
        ("tPr", Goods),
        ("bHBe", Number),
        ("tLn", Number),
        ("nTLn", Number),
        ("pEd", Number),
        ("pRc", Number),
        ("dPEd", Number),
        ("gIb", Number),
        ("fSSGIx", Number),
    ];

    public override void Register(ApiTable api)
    {
        var commands = OverHttp(api, "monopoly");
        commands.Add("getActivePlan", "Q1", answer: PlanNames);
        commands.Add("getUserPlanProgress", "Q4", answer: ProgressNames, more: DescribeGuide);
        commands.Add("getInGameConfigurations", "Q3", answer: [("pId", Number), ("iGCn", Rewards)]);
        commands.Add("rollDice", "Q5", answer: RollNames, unpaid: Refused);
        commands.Add(
            "collectPrize",
            "Q6",
            ["jTe"],
            [("jTe", which => which.Value == $"{TierPrize}" ? "T" : "P"), ("cBe", Number), ("gLt", Goods)]
        );
        commands.Add("goCompleted", "Q7", answer: [("rty", Number), ("gJt", Goods), ("gIb", Number)]);
        commands.Add("handleOutOfPrison", "Q8", answer: [("gBe", Number)], unpaid: Refused);
        commands.Add("handleFtueDone", "Q9");
    }

    /// <summary>
    /// Adds to the answer whether the introduction was shown, and how many rolls a plan begins with. On the game socket, a
    /// separate message tells both.
    /// </summary>
    private void DescribeGuide(long player, JsonObject answer)
    {
        answer["fSs"] = Do(player, (_, progress) => progress.IsGuided) ? 1 : 0;
        answer["iMRs"] = plan.Welcome;
    }

    /// <summary>Sets what is left of the boss's health.</summary>
    [HttpCheat(HttpCheat, "setBossHpBalance")]
    private void SetHealth(long player, int bHb) =>
        SetDamage(player, Do(player, (_, progress) => plan.TierAt(progress.Tier).Boss) - bHb);

    [HttpCheat(HttpCheat, "setNextRollValue")]
    private JsonObject RollNamedNumber(long player, int nRl) =>
        NamedCommands.Answer(QuillmarMessages.Create("Q5", RollTo(player, nRl)), RollNames, unpaid: Refused);
}
