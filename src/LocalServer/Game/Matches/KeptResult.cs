using Kestrune.Wire;

namespace Kestrune.LocalServer;

/// <summary>The result of a player's last game, stored until the client has confirmed that the player sees it.</summary>
/// <param name="Messages">The wire texts of the messages that show the game and its result.</param>
/// <param name="Token">Null, except in results that an earlier version has stored and the player has seen.</param>
internal sealed record KeptResult(long Player, long Opponent, long Game, string[] Messages, string? Token = null)
{
    private const string Kind = "result";

    public static void Write(Transaction work, long player, long opponent, long game, IEnumerable<MMessage> messages)
    {
        var encoder = new Encoder();
        var texts = messages.Select(message => System.Text.Encoding.UTF8.GetString(encoder.Encode(message)));
        work.Write(Kind, player, new KeptResult(player, opponent, game, [.. texts]));
    }

    /// <returns>The messages; none if the player's last game was another one, or its result was confirmed.</returns>
    public static IReadOnlyList<MMessage> Read(Transaction work, long player, long game) =>
        work.Read<KeptResult>(Kind, player) is { } kept && kept.Game == game
            ? [.. kept.Messages.Select(text => new Decoder().Decode(System.Text.Encoding.UTF8.GetBytes(text)))]
            : [];

    /// <returns>The id of the player's last game if its result wasn't confirmed; otherwise 0.</returns>
    public static long FindGame(Transaction work, long player) =>
        work.Read<KeptResult>(Kind, player) is { Token: null } kept ? kept.Game : 0;

    /// <summary>Deletes the result of a game, since the player sees it.</summary>
    public static void Confirm(Transaction work, long player, long game)
    {
        if (FindGame(work, player) == game)
            work.Delete(Kind, player);
    }

    /// <summary>Deletes the results that name a player as the opponent.</summary>
    public static void Forget(Transaction work, long opponent)
    {
        foreach (var kept in work.ReadAll<KeptResult>(Kind).Where(kept => kept.Opponent == opponent))
            work.Delete(Kind, kept.Player);
    }
}
