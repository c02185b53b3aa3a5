namespace Kestrune.LocalServer.Features;

/// <summary>All mini-games, and the stars that players get for their games of backgammon.</summary>
/// <param name="Played">The stars for a game that wasn't won.</param>
/// <param name="Won">The stars for a won game.</param>
public sealed record MiniGamePlans(int Played, int Won, MiniGamePlan[] Plans)
{
    public static MiniGamePlans Load() => EmbeddedFile.Read<MiniGamePlans>("miniGame/plan.json");
}

/// <summary>A mini-game: a row of stages, each with chests to choose from.</summary>
/// <param name="Type">Where clients can offer the mini-game: 0 with the albums, 1 in the lobby, 2 with an event.</param>
/// <param name="Stars">The stars that a run costs; 0 when it is free.</param>
/// <param name="Gems">The gems for which a run can begin without stars, and without waiting.</param>
/// <param name="RestMinutes">The minutes after a run in which the next one can only begin for gems.</param>
/// <param name="First">
/// The first chests for a player who has never got past them; null if they are the same for everybody.
/// </param>
/// <param name="Revivals">The gems for going on with a failed run: for the first time, for the second and so on.</param>
/// <param name="Safe">The stages, counted from 1, at which everything won so far becomes safe.</param>
/// <param name="Jackpot">The additional prize in the last chest.</param>
public sealed record MiniGamePlan(
    int Type,
    int Id,
    int Stars,
    int Gems,
    int RestMinutes,
    int[] Revivals,
    int[] Safe,
    Good[] Jackpot,
    MiniGameStage[] Stages,
    Good[][]? First = null
);

/// <summary>A stage of a mini-game, with the chests from which the player chooses one.</summary>
/// <param name="Risk">How likely the chosen chest ends the run, from 0 to 1.</param>
/// <param name="Chests">The contents of the chests, without the one that ends the run.</param>
public sealed record MiniGameStage(double Risk, Good[][] Chests);
