using Kestrune.Wire;

namespace Kestrune.LocalServer;

/// <summary>The result of a player's last game, stored for a player who hasn't seen it.</summary>
/// <param name="Token">The token of the login to which the result was sent; null if the player was away.</param>
/// <param name="Messages">The wire texts of the messages that show the game and its result.</param>
internal sealed record KeptResult(long Player, long Opponent, long Game, string? Token, string[] Messages)
{
    private const string Kind = "result";

    public static void Write(
        Transaction work,
        long player,
        long opponent,
        long game,
        Session? session,
        IEnumerable<MMessage> messages
    )
    {
        var encoder = new Encoder();
        var texts = messages.Select(message => System.Text.Encoding.UTF8.GetString(encoder.Encode(message)));
        work.Write(Kind, player, new KeptResult(player, opponent, game, session?.Token, [.. texts]));
    }

    /// <returns>The messages; none if the player's last game was another one, or was told on this connection.</returns>
    public static IReadOnlyList<MMessage> Take(Transaction work, Session session, long game)
    {
        if (work.Read<KeptResult>(Kind, session.PlayerId) is not { } kept)
            return [];
        if (kept.Game != game || kept.Token == session.Token)
            return [];
        work.Write(Kind, session.PlayerId, kept with { Token = session.Token });
        return [.. kept.Messages.Select(text => new Decoder().Decode(System.Text.Encoding.UTF8.GetBytes(text)))];
    }

    /// <returns>The id of the player's last game if nobody has been told its result; otherwise 0.</returns>
    public static long FindUntold(Transaction work, long player) =>
        work.Read<KeptResult>(Kind, player) is { Token: null } kept ? kept.Game : 0;

    /// <summary>Deletes the results that name a player as the opponent.</summary>
    public static void Forget(Transaction work, long opponent)
    {
        foreach (var kept in work.ReadAll<KeptResult>(Kind).Where(kept => kept.Opponent == opponent))
            work.Delete(Kind, kept.Player);
    }
}
