using System.Text.Json.Nodes;
using Kestrune.LocalServer;
using Kestrune.LocalServer.Features;
using static Kestrune.Client.Features.Formula.FormulaOrbModel.eBankOrbState;
using eSecondryViewState = Kestrune.Client.Features.Formula.eSecondryViewState;
using Seat = Kestrune.Client.Tests.Game.Seat;

namespace Kestrune.Client.Tests.Features;

/// <summary>The whole client and the local server, for a player who has just got to the formula.</summary>
public sealed class FormulaJourneyTests() : FeatureJourney(experience: Levels.Start(FirstLevel), luck: 7)
{
    private const int FirstLevel = 15;

    private static BgFormulaController Formula => Bg.C.formula;

    /// <summary>Lays orbs with the lounge's own buttons, and none where it was wrong before.</summary>
    [Fact]
    public void Codes_are_broken_by_thinking_alone_and_buy_something_in_the_store()
    {
        Await(() => Formula.isPlanActive);
        Change(progress => progress["items"] = 299);
        PlayGame();
        Assert.Equal(3, Formula.awardedFormulaGuessesModel!.awardedFeatureCurrency);
        Assert.Equal(15, Formula.mainCurrencyBalance);
        Bg.C.game.GetSummary()!.OnCloseClick();
        Await(IsLobbyClear);
        Give(new Good(FormulaDesk.Guesses, 30));
        Await(() => Formula.mainCurrencyBalance > 40);
        var lounge = OpenLounge("formula");
        Await(() => Formula.currentTier == 3 || LayOrb(lounge));
        Assert.Equal(200, Formula.shopCurrencyBalance);
        Await(() => Formula.isInteractable);
        Formula.TrySendStoreExchangeCommand(0);
        Await(() => Formula.isInteractable);
        Assert.Equal(100, Formula.shopCurrencyBalance);
        Formula.ExitFeature();
        Await(() => !Formula.isLoungeOpen);
        AssertPaid();
    }

    /// <summary>The player leaves or loses the connection, but has what the server has paid, and can go on.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_judgement_that_nobody_sees_to_its_end_pays_all_the_same(bool isCut)
    {
        Await(() => Formula.isPlanActive);
        Change(progress =>
        {
            (progress["bank"], progress["code"]) = (new JsonArray(1, 2, 3), new JsonArray(1, 2));
            progress["row"] = new JsonArray(new JsonObject { ["orb"] = 0, ["isRight"] = true }, new JsonObject());
            progress["gifts"] = JsonNode.Parse(
                """[{"place":1,"goods":[{"code":"C","quantity":500},{"code":"FG","quantity":2}]}]"""
            );
        });
        var lounge = OpenLounge("formula");
        Await(() => Formula.isInteractable);
        Await(() => Formula.tierHistory.Count == 1 || LayOrb(lounge));
        Live(0.5);
        if (isCut)
        {
            Room.RestartServer();
        }
        else
            Formula.ExitFeature();
        Await(() => !Formula.isLoungeOpen);
        // One guess was spent, and two lay under the orb.
        Await(() => Formula.isPlanActive && Formula.mainCurrencyBalance == 13);
        Live(3);
        OpenLounge("formula");
        Await(() => Formula.isInteractable && Formula.currentTier == 2);
        Assert.Equal(100, Formula.shopCurrencyBalance);
        AssertPaid();
    }

    private void Change(Action<JsonNode> change)
    {
        var (player, plan) = (Bg.M.player.user_id, Formula.activePlan);
        Room.Keep(work =>
        {
            var kept = work.Read<JsonObject>("Formula", player)!;
            change(kept["progress"]!);
            work.Write("Formula", player, kept);
            return true;
        });
        // The client learns of the change with its next login.
        Await(() => Formula.activePlan != plan);
    }

    /// <summary>Closes an explanation or a notice, or else lays the next orb. Always false, so that waiting goes on.</summary>
    private static bool LayOrb(Node lounge)
    {
        if (Formula.GetSecondryViewState() is (not eSecondryViewState.mainFtue, { } steps))
            steps.HandleBackClick();
        else if (lounge.Find<FormulaBrokenView>() is { isOn: true } broken)
            Seat.Press(broken.Node, "button");
        else if (Formula.isInteractable)
            Seat.Press(lounge.FindAll<FormulaBankOrbView>()[Choose()].Node, "placeOrbButton");
        return false;
    }

    private static int Choose()
    {
        var place = Formula.currentGuessRow.ToList().FindIndex(orb => orb.state == empty);
        var free = Formula.bankOrbs.Index().Where(orb => orb.Item.state == available).ToArray();
        return free.FirstOrDefault(
            orb => !Formula.tierHistory.Any(row => row[place].colorId == orb.Item.colorId),
            free[0]
        ).Index;
    }
}
