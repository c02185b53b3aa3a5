using Kestrune.Wire;

namespace Kestrune.LocalServer;

/// <summary>The result of a player's last game, stored for a player who hasn't seen it.</summary>
/// <param name="SentTo">The token of the login to which the game's end was sent; null if the player was away.</param>
/// <param name="Token">
/// The token of the login on which the player was told; null before. The game's end only counts as told once the client has sent
/// something after it.
/// </param>
/// <param name="Messages">The wire texts of the messages that show the game and its result.</param>
internal sealed record KeptResult(
    long Player,
    long Opponent,
    long Game,
    string? SentTo,
    string? Token,
    string[] Messages
)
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
        work.Write(Kind, player, new KeptResult(player, opponent, game, session?.Token, Token: null, [.. texts]));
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

    /// <param name="lastToken">The token of the program's last login; empty when the program has just been started.</param>
    /// <returns>The id of the player's last game if nobody has been told its result; otherwise 0.</returns>
    public static long FindUntold(Transaction work, long player, string lastToken)
    {
        if (work.Read<KeptResult>(Kind, player) is not { Token: null } kept)
            return 0;
        if (kept.SentTo != lastToken)
            return kept.Game;
        // The program that was in the game goes on. It shows the result already, or asks for it.
        work.Write(Kind, player, kept with { Token = lastToken });
        return 0;
    }

    /// <summary>Deletes the results that name a player as the opponent.</summary>
    public static void Forget(Transaction work, long opponent)
    {
        foreach (var kept in work.ReadAll<KeptResult>(Kind).Where(kept => kept.Opponent == opponent))
            work.Delete(Kind, kept.Player);
    }
}
