namespace Kestrune.LocalServer.Features;

/// <summary>Tells whoever wants to know what players use up in features: hammers, rolls, packs of cards.</summary>
public sealed class Spending
{
    /// <summary>A player has used so much of something, and that is stored.</summary>
    public event Action<long, IReadOnlyList<Good>>? OnSpent;

    internal void Tell(long player, Belongings goods)
    {
        if (goods.Spent.Count > 0)
            OnSpent?.Invoke(player, goods.Spent);
    }
}
