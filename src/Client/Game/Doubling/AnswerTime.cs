namespace Kestrune.Client.Game;

/// <summary>The time for answering a double.</summary>
/// <param name="Seconds">The seconds before the answer uses the reserve of the player who is asked.</param>
/// <param name="Reserve">The seconds that the player who is asked has in reserve for the whole game.</param>
public readonly record struct AnswerTime(int Seconds, int Reserve);
