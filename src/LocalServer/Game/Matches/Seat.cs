using System.Text.Json.Serialization;

namespace Kestrune.LocalServer;

/// <summary>
/// A player's place at a table: the player, what they have done in this game, and their connection. Watchers have places, too,
/// though they do nothing in the game.
/// </summary>
public sealed class Seat
{
    private int _number;

    public required PlayerCard Card { get; set; }

    /// <summary>The name of the server's own opponent who sits here; null for a person.</summary>
    public string? Persona { get; init; }

    /// <summary>
    /// The games that the player has won since the two sat down together; during a game of a match, the player's points so far.
    /// </summary>
    public int Wins { get; set; }
    public int DoublesOffered { get; set; }
    public int DoublesAccepted { get; set; }
    public int DoublesRolled { get; set; }
    public int Dice { get; set; }

    /// <summary>The coins that a voucher has brought the player for this game; 0 without a voucher.</summary>
    public int Voucher { get; set; }

    /// <summary>
    /// The player's connection, if it follows the game; otherwise null, as always for the server's own opponents.
    /// </summary>
    [JsonIgnore]
    public Session? Session { get; set; }

    /// <summary>Whether the opponent was told that the player is away.</summary>
    [JsonIgnore]
    public bool IsMissed { get; set; }

    [JsonIgnore]
    public bool IsPerson => Persona is null;

    /// <summary>The same player's seat for another game.</summary>
    public Seat ForNextGame(PlayerCard card) =>
        new()
        {
            Card = card,
            Persona = Persona,
            Wins = Wins,
            Dice = Dice,
            Session = Session,
        };

    public void Send(string code, params object?[] values) => Session?.Send(code, values);

    /// <summary>The number of the next message in a turn. Clients use it to check that none is missing.</summary>
    public int NextNumber() => _number++;

    public void StartNumbers() => _number = 0;
}
