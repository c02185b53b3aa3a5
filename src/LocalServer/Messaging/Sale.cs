namespace Kestrune.LocalServer;

/// <summary>The sale of a package to a player, or a gift to them, within a transaction.</summary>
/// <param name="Begun">
/// When the player began to pay. What was on offer then counts, even if another plan runs or a boost is over by now.
/// </param>
public readonly record struct Sale(Transaction Work, long Player, DateTimeOffset Begun);
