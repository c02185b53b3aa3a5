namespace Kestrune.LocalServer.Features;

/// <summary>Stores how far players have come in each pass.</summary>
public sealed partial class BattlepassDesk
{
    /// <summary>Changes how far a player has come in a pass.</summary>
    /// <returns>The progress after the change.</returns>
    public PassProgress Do(long player, int type, Action<PassProgress> change) => Do(player, FindKnown(type), change);

    private PassProgress Do(long player, PassPlan.Pass pass, Action<PassProgress> change) =>
        Store.Do(work => Change(work, player, pass, change));

    private PassProgress Change(
        Transaction work,
        long player,
        PassPlan.Pass pass,
        Action<PassProgress> change,
        int? bought = null
    )
    {
        var progress = Read(work, player, pass, bought);
        progress.Add(pass, TakeKeys(work, player, pass));
        change(progress);
        work.Write(KindOf(pass), player, progress);
        return progress;
    }

    /// <summary>Takes the keys that adverts have brought the player, and returns how many there were.</summary>
    private static int TakeKeys(Transaction work, long player, PassPlan.Pass pass)
    {
        var goods = new Belongings(work, player);
        var keys = goods.Count(Good.PassKey, pass.Type);
        return keys > 0 && goods.Take(Good.PassKey, keys, pass.Type) ? (int)keys : 0;
    }

    /// <summary>How far the player has come in a pass. One that has ended is replaced by the next.</summary>
    /// <param name="bought">The plan whose premium side the player is buying, which stays until then; null without a sale.</param>
    private PassProgress Read(Transaction work, long player, PassPlan.Pass pass, int? bought = null)
    {
        var (plan, measure) = (PlanOf(pass), Accounts.Read(work, player).PrizeMeasure);
        var kept = work.Read<PassProgress>(KindOf(pass), player);
        if (kept is null)
            return new() { Plan = plan.Id, Measure = measure };
        // Players who bought the next pass while the clock was ahead keep it, and needn't wait until it begins again.
        var isOver = kept.IsPremium ? plan.Replaces(kept.Plan) : kept.Plan != plan.Id;
        var progress = isOver && kept.Plan != bought ? kept.GoTo(pass, plan.Id, measure) : kept;
        // Players who rise fast would otherwise reach the last reward, ten stakes, when it is worth less than one of their own.
        progress.Measure = Math.Max(progress.Measure, Levels.StakeWithin(measure / 4));
        // Bought rewards would otherwise become smaller than the free ones beside them.
        progress.BoughtMeasure = Math.Max(progress.BoughtMeasure, progress.Measure);
        return progress;
    }

    private string KindOf(PassPlan.Pass pass) => $"{Name} {pass.Type}";
}
