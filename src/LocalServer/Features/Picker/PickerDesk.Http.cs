/*
 * Maps named HTTP requests to the numbered commands that the desk answers, and names the values of
 * their answers. Names match values by position, so a change to an answer in the desk needs the
 * same change here. The leading `Ok` has no name, and `Nothing` fills the place of a value that
 * isn't named.
 */
using static Kestrune.LocalServer.Named;

namespace Kestrune.LocalServer.Features;

/// <summary>Offers the picker to clients that ask over HTTP.</summary>
public sealed partial class PickerDesk
{
    private const string HttpCheat = "picker/cheat";

    /// <summary>
    /// Follows the order in `PickerBoxes.Describe`: gem, gems held, gems needed, prize.
    /// </summary>
    private static readonly Naming MiniJackpots = List(
        Members(("typ", Number), ("cld", Number), ("thd", Number), ("gLt", Goods))
    );

    public override void Register(ApiTable api)
    {
        var commands = OverHttp(api, "picker");
        commands.Add(
            "getActivePlan",
            "P1",
            answer: [("pId", Number), ("sDe", Number), ("eDe", Number), ("pDe", Number), ("pVDe", Number), Looks]
        );
        commands.Add("getInGameConfigurations", "P3", answer: [("pId", Number), ("iGCn", Rewards)]);
        commands.Add(
            "getUserPlanProgress",
            "P4",
            answer:
            [
                ("pSe", Text),
                ("tSe", Text),
                ("iThd", Number),
                ("iCd", Number),
                ("pBe", Number),
                ("pMr", Number),
                ("nPAd", Number),
                Nothing, // session
                ("bSe", Numbers),
                ("nTs", Number),
                ("cTOId", Number),
                ("mJs", MiniJackpots),
                ("tPs", Goods),
                ("pPs", Goods),
                ("gBe", Number),
            ]
        );
        // The request's names stand for the box, counted from 0, and the hammers to use, the order
        // in which `Open` reads them.
        commands.Add(
            "openBox",
            "P6",
            ["sBIx", "sMr"],
            [Nothing, ("pBe", Number), ("mJDa", MiniJackpots), ("mJGLt", Goods), ("bSe", Numbers), ("bGLt", Goods)],
            unpaid: (int)BoxStatus.NoHammers
        );
        commands.Add("collectPrize", "P7", ["pzId"], [("pzId", Text), Nothing, ("gLt", Goods)]);
    }

    /// <summary>
    /// Passes the present plan's number only to fill the parameter; the tier is counted from 1.
    /// </summary>
    [HttpCheat(HttpCheat, "setTier")]
    private void SetNamedTier(long player, int tOId) => SetTier(player, Plan.Id, tOId);
}
