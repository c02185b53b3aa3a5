namespace Kestrune.LocalServer.Features;

/// <summary>The rules of the lava quest: who jumps, who falls, and who shares the prize.</summary>
public sealed class LavaRules(LavaPlan plan, Random chance)
{
    /// <summary>Lets a player set out with rivals, whose fate is drawn at once.</summary>
    /// <param name="avatar">The player's own picture, which no rival gets.</param>
    public void Join(LavaProgress progress, string avatar)
    {
        var winners = chance.Next(plan.Winners[0], plan.Winners[1] + 1);
        progress.SetOutIn = progress.Plan.Id;
        progress.Group =
        [
            .. Rival
                .Draw(plan.Rivals, avatar, chance)
                .Select(
                    (rival, index) =>
                        rival with
                        {
                            Points =
                                index < winners ? plan.Stages
                                : index - winners < plan.Stages ? index - winners
                                : chance.Next(plan.Stages),
                        }
                )
                .OrderBy(_ => chance.Next()),
        ];
    }

    /// <summary>
    /// Counts a finished game if the player is on the way to the island. After a lost game the player falls, unless they buy a
    /// revival. Before the first won game there is nothing to lose, and the player stays at the beginning.
    /// </summary>
    public void Count(LavaProgress progress, long game, bool hasWon)
    {
        if (!progress.IsUnderWay)
            return;
        if (!hasWon)
            progress.Lost = progress.Stage > 0 ? game : null;
        else if (++progress.Stage >= plan.Stages)
            progress.HasArrived = true;
    }

    /// <summary>Lets the player fall after a lost game for which no revival was bought.</summary>
    /// <returns>False when there is no such game.</returns>
    public static bool Fall(LavaProgress progress)
    {
        if (progress.Lost == null)
            return false;
        progress.Lost = null;
        progress.HasFallen = true;
        // The player falls from the present stage, so games won before aren't shown any more.
        progress.Seen = progress.Stage;
        return true;
    }

    /// <summary>
    /// The rivals who are still in the quest, and those who fell since the player looked last; if the player has fallen, those
    /// who fell at the same stage.
    /// </summary>
    public (List<Rival> Left, List<Rival> Fallen) GroupOf(LavaProgress progress)
    {
        var stage =
            progress.HasArrived ? plan.Stages
            : progress.HasFallen ? progress.Stage + 1
            : progress.Stage;
        var group = progress.Group ?? [];
        return (
            group.FindAll(rival => rival.Points >= stage),
            group.FindAll(rival => rival.Points < stage && rival.Points >= progress.Seen)
        );
    }

    /// <summary>The player's share of the prize, which is the same for everybody who reaches the island.</summary>
    public Good[] ShareOf(LavaProgress progress)
    {
        var winners = 1 + (progress.Group ?? []).Count(rival => rival.Points >= plan.Stages);
        return [.. plan.Prize.Select(good => good with { Quantity = good.Quantity / winners })];
    }
}
