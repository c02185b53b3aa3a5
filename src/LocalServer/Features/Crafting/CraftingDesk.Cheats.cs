/*
 * Lets a request to crafting/cheat set a player's goods and village progress directly; the second
 * name in each attribute selects the action. The changes run inside Do, which hands over the
 * player's goods and progress. Balances go through Set, while the attack and the spin use the
 * rules' Strike and the desk's own Turn, so stakes are checked and paid as in play.
 */
using System.Text.Json.Nodes;

namespace Kestrune.LocalServer.Features;

/// <summary>Cheats that let developers change a player's village.</summary>
public sealed partial class CraftingDesk
{
    private const string Cheat = "crafting/cheat";

    [HttpCheat(Cheat, "purgeUserPlan")]
    private void PurgePlan(long player)
    {
        // The balances are emptied before Purge because each Set welcomes the player first; a Set
        // after it could welcome the player anew and begin a village again.
        Set(player, Token, 0);
        Set(player, Spin, 0);
        Set(player, Shield, 0);
        Purge(player);
    }

    [HttpCheat(Cheat, "setTokensBalance")]
    private void SetTokens(long player, long quy) => Set(player, Token, quy);

    [HttpCheat(Cheat, "setSlotsSpinsBalance")]
    private void SetSpins(long player, long quy) => Set(player, Spin, quy);

    /// <summary>
    /// The plan's MaxShields caps the count: with a maximum of 3, a request for 10 sets 3.
    /// </summary>
    [HttpCheat(Cheat, "setShieldsBalance")]
    private void SetShields(long player, int quy) => Set(player, Shield, Math.Min(quy, plan.MaxShields));

    /// <summary>Sets the village that the player builds, counted from 1.</summary>
    [HttpCheat(Cheat, "setTier")]
    private void SetTier(long player, int tOId) =>
        Do(
            player,
            (goods, progress) =>
            {
                Welcome(goods, progress);
                // The request counts villages from 1, progress from 0. With five villages, 9 is
                // cut to 5 and stored as 4, and 0 is raised to 1 and stored as 0.
                progress.Village = Math.Clamp(tOId, 1, plan.Villages.Length) - 1;
                _rules.Begin(progress, goods.Avatar);
                // DescribeProgress reports the plan as complete while IsWon is set, which would
                // not fit a village that is still to be built.
                progress.IsWon = false;
            }
        );

    /// <summary>Builds everything in the village but one level.</summary>
    [HttpCheat(Cheat, "almostCompleteCurrentTier")]
    private void AlmostCompleteTier(long player) =>
        Do(
            player,
            (goods, progress) =>
            {
                Welcome(goods, progress);
                progress.Buildings.ForEach(building => building.Level = building.Reached = plan.Top);
                // The first building goes back one level, so that a single Build is left to do:
                // with a top level of 5 it stands at 4.
                progress.Buildings[0].Level = progress.Buildings[0].Reached = plan.Top - 1;
            }
        );

    /// <summary>Starts the plan anew, since the client only shows the introduction while nothing is built.</summary>
    [HttpCheat(Cheat, "resetFTUE")]
    private void ResetGuide(long player) => PurgePlan(player);

    [HttpCheat(Cheat, "startActionCentre")]
    private void LetOthersCome(long player) => Do(player, (_, progress) => progress.IsLeftAlone = false);

    [HttpCheat(Cheat, "stopActionCentre")]
    private void KeepOthersAway(long player) => Do(player, (_, progress) => progress.IsLeftAlone = true);

    /// <summary>Makes a neighbour's next visit due now.</summary>
    [HttpCheat(Cheat, "runActionCentre")]
    private void LetOneCome(long player) =>
        Do(player, (_, progress) => progress.NextVisit = Now.ToUnixTimeMilliseconds());

    /// <summary>
    /// Has a randomly drawn neighbour strike the building at the given index. If Strike returns
    /// null, the player is told nothing; otherwise the visit goes out as JM, like the visits in
    /// AnswerInVillage, once Do has returned.
    /// </summary>
    [HttpCheat(Cheat, "friendAttack")]
    private void AttackPlayer(long player, int objIdx)
    {
        var news = Do(
            player,
            (goods, progress) =>
            {
                Welcome(goods, progress);
                var neighbour = progress.Neighbours[chance.Next(progress.Neighbours.Count)];
                return _rules.Strike(goods, progress, neighbour, objIdx, Now.ToUnixTimeMilliseconds()) is { } done
                    ? Describe(progress, done)
                    : null;
            }
        );
        if (news != null)
            Send(player, "JM", Ok, news);
    }

    /// <summary>Stakes spins, and turns the machine to a certain prize.</summary>
    /// <param name="mTPr">How many spins are staked.</param>
    /// <param name="gIdx">The prize's place in the plan.</param>
    [HttpCheat(Cheat, "spinSlotsMachine")]
    private JsonObject SpinTo(long player, int mTPr, int gIdx)
    {
        var slot = Math.Clamp(gIdx, 0, plan.Prizes.Length - 1);
        return Do(
            player,
            (goods, progress) =>
            {
                // Turn refuses while an attack or a raid is owed, so an open one is dropped
                // without being carried out. A stake that is not among the plan's bets, or that
                // the player can't pay, still ends in Unpaid.
                progress.Owed = null;
                if (Turn(goods, progress, mTPr, slot) is not { } won)
                    return ApiTable.Error(CommandError.Unpaid);
                // The three reels show the prize for a single spin, while won holds what was
                // given: a prize of 100 tokens at a stake of 3 shows 100 on each reel and brings
                // 300.
                var good = plan.Prizes[slot].Good;
                return ApiTable.Success(
                    ("rSs", new JsonArray(Json(good), Json(good), Json(good))),
                    ("aGd", Json(won)),
                    ("tBe", goods.Count(Token)),
                    ("sBe", goods.Count(Shield)),
                    ("sSBe", goods.Count(Spin))
                );
            }
        );
    }

    private static JsonObject Json(Good good)
    {
        var json = good.Json();
        json["id"] = good.Id;
        return json;
    }

    private void Set(long player, string code, long quantity) =>
        Do(
            player,
            (goods, progress) =>
            {
                // Without this, a player who is not yet welcomed would get the welcome goods
                // later, on top of the balance set here.
                Welcome(goods, progress);
                goods.Set(code, quantity);
            }
        );
}
