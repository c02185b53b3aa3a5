/*
 * Opens five of the desk's commands to HTTP under "race". Each is added with its command code and
 * a list that names the values of the reply, so handlers such as Look and Collect serve both kinds
 * of client. Names go by position, which ties these lists to the arrays built in the desk's
 * Describe methods.
 */
using System.Text.Json.Nodes;
using static Kestrune.LocalServer.Named;

namespace Kestrune.LocalServer.Features;

/// <summary>Offers the races to clients that ask over HTTP.</summary>
public sealed partial class RaceDesk
{
    private const string HttpCheat = "race/cheats";

    /// <summary>
    /// The names follow the reply to "R1" in order, after its leading Ok: "racePlanId" is the count
    /// of finished races, and "lastEntryDateSec" the end of an invitation, or 0 without one.
    /// </summary>
    private static readonly (string, Naming)[] PlanNames =
    [
        ("racePlanId", Number),
        ("raceCoolDownEndDateSec", Number),
        ("raceEndDateSec", Number),
        ("raceClientStateMark", Text),
        ("isWinnerRace", Number),
        // The winners' race has the same icon and button as other races.
        (
            "",
            Members(("bundleAssets", Texts), ("imageAssets", _ => new JsonArray($"{Looks}-icon", $"{Looks}-button")))
        ),
        ("lastEntryDateSec", Number),
    ];

    /// <summary>
    /// Shared by "R4" and "R5", which both answer with Describe(Race, Account).
    /// </summary>
    private static readonly (string, Naming)[] ProgressNames =
    [
        ("raceClientStateMark", Text),
        ("gameEventMark", Number),
        ("raceEndDateSec", Number),
        (
            "raceCompetitorsDataParam",
            List(
                Members(
                    ("name", Text),
                    ("facebookId", Text),
                    ("avatarId", Text),
                    ("balance", Number),
                    ("previousBalance", Number),
                    ("position", Number),
                    ("goods", Goods)
                )
            )
        ),
        ("raceThreshold", Number),
    ];

    public override void Register(ApiTable api)
    {
        var commands = OverHttp(api, "race");
        commands.Add("getActivePlan", "R1", answer: PlanNames);
        commands.Add("getInGameConfigurations", "R3", answer: [("planId", Number), ("configurations", Rewards)]);
        commands.Add("getUserPlanProgress", "R4", answer: ProgressNames);
        commands.Add("assignUserToRace", "R5", answer: ProgressNames);
        commands.Add("collectPrize", "R6", ["pzId"], [("coinsBalance", Number), ("racePrizes", Goods)]);
    }
}
