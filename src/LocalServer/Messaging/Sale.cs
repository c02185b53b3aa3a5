namespace Kestrune.LocalServer;

/// <summary>The sale of a package to a player, or a gift to them, within a transaction.</summary>
/// <param name="Begun">
/// When the player began to pay. The offers and boosts of that moment count, since the player was shown them.
/// </param>
/// <param name="Plan">
/// The seller's plan in which the payment began: see <see cref="Package.Plan"/>. A player who is still in this plan buys from it, even
/// if it is over by now. All others buy from the present one, as when this is null.
/// </param>
public readonly record struct Sale(Transaction Work, long Player, DateTimeOffset Begun, int? Plan = null)
{
    /// <summary>Creates a sale that begins now.</summary>
    public Sale(Transaction work, long player)
        : this(work, player, work.Time.GetUtcNow()) { }
}
