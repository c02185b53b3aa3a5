namespace Kestrune.LocalServer.Features;

/// <summary>Who gets how far over the lava.</summary>
public sealed class LavaRules(LavaPlan plan, Random chance)
{
    /// <summary>
    /// Sends a player off with others, whose way is decided: each stage costs somebody his place, and the others reach the island.
    /// </summary>
    /// <param name="avatar">The player's own face, which none of them has.</param>
    public void Join(LavaProgress progress, int planId, string avatar)
    {
        var winners = chance.Next(plan.Winners[0], plan.Winners[1] + 1);
        progress.Plan = planId;
        progress.Group =
        [
            .. Rival
                .Draw(plan.Rivals, avatar)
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
                .Shuffle(),
        ];
    }

    /// <summary>Counts a game that the player has finished. Who loses falls, unless he buys himself back.</summary>
    public void Count(LavaProgress progress, long game, bool hasWon)
    {
        if (!progress.IsUnderWay)
            return;
        if (!hasWon)
            progress.Lost = game;
        else if (++progress.Stage >= plan.Stages)
            progress.HasArrived = true;
    }

    /// <summary>Something else has begun, and he hasn't bought himself back.</summary>
    /// <returns>False when he has no lost game to answer for.</returns>
    public static bool Fall(LavaProgress progress)
    {
        if (progress.Lost == null)
            return false;
        progress.Lost = null;
        progress.HasFallen = true;
        // The games that he has won before aren't shown any more: he falls from where he stands.
        progress.Seen = progress.Stage;
        return true;
    }

    /// <summary>Those who are still there, and those who fell since the player looked last; where he falls, also those who fall with him.</summary>
    public (List<Rival> Left, List<Rival> Fallen) GroupOf(LavaProgress progress)
    {
        var stage =
            progress.HasArrived ? IslandOf(progress)
            : progress.HasFallen ? progress.Stage + 1
            : progress.Stage;
        var group = progress.Group ?? [];
        return (
            group.FindAll(rival => rival.Points >= stage),
            group.FindAll(rival => rival.Points < stage && rival.Points >= progress.Seen)
        );
    }

    /// <summary>Everybody who reaches the island gets the same.</summary>
    public Good[] ShareOf(LavaProgress progress)
    {
        var winners = 1 + (progress.Group ?? []).Count(rival => rival.Points >= IslandOf(progress));
        return [.. plan.Prize.Select(good => good with { Quantity = good.Quantity / winners })];
    }

    /// <summary>The stage that the best of a group reach. It was the fifth once, for groups that may still be on their way.</summary>
    private static long IslandOf(LavaProgress progress) =>
        (progress.Group ?? []).Select(rival => rival.Points).DefaultIfEmpty().Max();
}
