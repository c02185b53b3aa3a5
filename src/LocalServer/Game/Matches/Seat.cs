using System.Text.Json.Serialization;

namespace Kestrune.LocalServer;

/// <summary>A place at a table: who sits there, what he has done in this game, and how he is reached.</summary>
public sealed class Seat
{
    private int _number;

    public required PlayerCard Card { get; set; }

    /// <summary>Which of the server's own opponents sits here; none when it is a person.</summary>
    public string? Persona { get; init; }

    /// <summary>Games won since these two sat down together.</summary>
    public int Wins { get; set; }
    public int DoublesOffered { get; set; }
    public int DoublesAccepted { get; set; }
    public int DoublesRolled { get; set; }
    public int Dice { get; set; }

    /// <summary>The connection that follows the game; none while the player is away.</summary>
    [JsonIgnore]
    public Session? Session { get; set; }

    /// <summary>The other one knows that he is away.</summary>
    [JsonIgnore]
    public bool IsMissed { get; set; }

    [JsonIgnore]
    public bool IsPerson => Persona is null;

    /// <summary>The same player at the start of another game.</summary>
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

    /// <summary>The client checks that no message of a turn is missing: each has the next number.</summary>
    public int NextNumber() => _number++;

    public void StartNumbers() => _number = 0;
}
