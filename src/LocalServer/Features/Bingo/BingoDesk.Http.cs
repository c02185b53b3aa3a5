/*
 * Lets HTTP clients play the bingo with named fields, where the game itself works with numbered
 * messages and bare arrays of values. The static tables give the names for each answer, and
 * smaller tables are built into larger ones. `Register` ties each HTTP command to a message such
 * as H3, the names of its arguments and the table for its answer. The cheat at the end skips that
 * registration but shares the table for draws.
 */
using System.Text.Json.Nodes;
using Kestrune.Wire;
using static Kestrune.LocalServer.Named;

namespace Kestrune.LocalServer.Features;

/// <summary>Offers the bingo to clients that ask over HTTP.</summary>
public sealed partial class BingoDesk
{
    /// <summary>
    /// A constant because the cheats' attributes take it as an argument, which must be known at
    /// compile time.
    /// </summary>
    private const string HttpCheat = "bingo/cheat";

    /// <summary>
    /// Static fields are set from top to bottom, so this and `Crates` must stay above the tables
    /// that use them, which would otherwise take in an unset value.
    /// </summary>
    private static readonly Naming Bombs = List(
        Members(("tIdx", Number), ("bPTIdxs", Numbers), ("expTISs", Number), ("bCId", Number))
    );

    /// <summary>
    /// Names go by position: a crate sent as [4, goods] becomes an object with tIdx 4 and gLt the
    /// goods. Reordering entries mislabels values.
    /// </summary>
    private static readonly Naming Crates = List(Members(("tIdx", Number), ("gLt", Goods)));

    private static readonly Naming Cards = List(
        Members(
            ("tSe", Text),
            ("nCBs", Number),
            ("nRBs", Number),
            ("tTs", Numbers),
            ("dTs", Numbers),
            ("sTs", Numbers),
            ("bTs", Numbers),
            ("mTs", List(Members(("teIdxs", Numbers)))),
            ("bmTs", Bombs),
            ("cTs", Crates),
            ("gLt", Goods)
        )
    );

    private static readonly Naming MiniCards = List(Members(("tTs", Numbers), ("dTs", Numbers), ("gLt", Goods)));

    /// <summary>
    /// Shared by the answers to a drawn ball and to H8, so an edit here changes both.
    /// </summary>
    private static readonly Naming Change = Members(
        ("tSe", Text),
        ("nCBs", Number),
        ("dTs", Numbers),
        ("ubTs", Numbers),
        ("bmTs", Bombs),
        ("cTe", Crates),
        ("rDTs", Numbers),
        ("tBTs", Bombs)
    );

    private static readonly (string, Naming)[] PlanNames =
    [
        ("pId", Number),
        ("sDe", Number),
        ("eDe", Number),
        Looks,
        ("nTs", Number),
        ("nBs", Number),
        ("pGLt", Goods),
    ];

    private static readonly (string, Naming)[] ProgressNames =
    [
        ("pSe", Text),
        ("gBe", Number),
        ("bIBae", Number),
        ("sBDCt", Number),
        ("mBDCt", Number),
        ("nATs", Number),
        ("trs", Cards),
        ("mTrs", MiniCards),
        ("dBTPs", Number),
        ("dBTd", Number),
        ("dBBS", Goods),
        ("iBs", Goods),
        ("fCd", Flag),
        ("fBIQuy", Number),
    ];

    /// <summary>
    /// Must match the order of the array that `Draw` returns, for paid draws and for the cheat
    /// alike.
    /// </summary>
    private static readonly (string, Naming)[] DrawNames =
    [
        ("bIBae", Number),
        ("dBs", Numbers),
        ("trs", List(Change)),
        ("mTrs", List(Members(("dTs", Numbers)))),
        ("nMTrs", MiniCards),
        ("dBCPs", Number),
        ("dBTPs", Number),
        ("dbTd", Number),
        ("dBBs", Goods),
        ("iBs", Goods),
    ];

    public override void Register(ApiTable api)
    {
        var commands = OverHttp(api, "bingo");
        commands.Add("getActivePlan", "H1", answer: PlanNames);
        commands.Add("getUserPlanProgress", "H2", answer: ProgressNames);
        // The one command here with an answer for `unpaid`.
        commands.Add("drawBingoBall", "H3", ["dBId"], DrawNames, unpaid: Refused);
        commands.Add("collectTierJackpot", "H4", ["tIdx"], [("tIdx", Number), ("gLt", Goods)]);
        commands.Add("collectPlanJackpot", "H5", answer: [("gLt", Goods)]);
        commands.Add(
            "useBlockBreakerBooster",
            "H6",
            ["trIdx", "teIdx"],
            [("trIdx", Number), ("teIdx", Number), ("bae", Number)]
        );
        commands.Add(
            "useMagnetBooster",
            "H7",
            ["trIdx", "teIdxs"],
            [("trIdx", Number), ("teIdxs", Numbers), ("bae", Number)]
        );
        commands.Add(
            "useJokerBooster",
            "H8",
            ["trIdx", "teIdx"],
            [("trIdx", Number), ("teIdx", Number), ("tr", Change), ("bae", Number)]
        );
        commands.Add("setFtueCompleted", "H9");
    }

    /// <summary>
    /// Returns the H3 reply as the HTTP answer, whereas `DrawBalls` sends it to the player.
    /// Repeated balls count once: 5, 5, 9 draws 5 and 9.
    /// </summary>
    [HttpCheat(HttpCheat, "drawCustomBingoBalls")]
    private JsonObject DrawNamedBalls(long player, int[] bLt) =>
        NamedCommands.Answer(QuillmarMessages.Create("H3", DrawFreely(player, bLt)), DrawNames);
}
