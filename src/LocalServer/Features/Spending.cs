namespace Kestrune.LocalServer.Features;

/// <summary>
/// Tells other parts of the server what players use up in features with a <see cref="PlanDesk{T}"/>, such as hammers, rolls or
/// gems.
/// </summary>
public sealed class Spending
{
    /// <summary>Raised after a player has used up goods in a feature with a <see cref="PlanDesk{T}"/>.</summary>
    public event Action<long, IReadOnlyList<Good>>? OnSpent;

    internal void Tell(long player, Belongings goods)
    {
        if (goods.Spent.Count > 0)
            OnSpent?.Invoke(player, goods.Spent);
    }
}
