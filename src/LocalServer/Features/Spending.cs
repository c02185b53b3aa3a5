namespace Kestrune.LocalServer.Features;

/// <summary>Tells other parts of the server what players use up in features: hammers, rolls, packs of cards.</summary>
public sealed class Spending
{
    /// <summary>Raised when a player has used up goods, and that is stored.</summary>
    public event Action<long, IReadOnlyList<Good>>? OnSpent;

    internal void Tell(long player, Belongings goods)
    {
        if (goods.Spent.Count > 0)
            OnSpent?.Invoke(player, goods.Spent);
    }
}
