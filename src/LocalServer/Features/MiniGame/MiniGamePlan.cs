namespace Kestrune.LocalServer.Features;

/// <summary>The mini-games, and what games bring for the way in.</summary>
/// <param name="Played">Stars for a game that wasn't won.</param>
/// <param name="Won">Stars for a won one.</param>
public sealed record MiniGamePlans(int Played, int Won, MiniGamePlan[] Plans)
{
    public static MiniGamePlans Load() => EmbeddedFile.Read<MiniGamePlans>("miniGame/plan.json");
}

/// <summary>A way from stage to stage, with chests at each.</summary>
/// <param name="Type">Where clients offer it: 0 with the albums, 1 in the lobby, 2 with an event.</param>
/// <param name="Stars">What a run costs; 0 when it is free.</param>
/// <param name="Gems">What it costs for who can't wait or has no stars.</param>
/// <param name="RestMinutes">From the end of a run to the next.</param>
/// <param name="First">The chests with which a player's very first run begins; without any it begins like all others.</param>
/// <param name="Revivals">Gems for each time that a failed run may go on.</param>
/// <param name="Safe">Stages, counted from 1, at which a player keeps what he has, whatever comes.</param>
/// <param name="Jackpot">In the last chest.</param>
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

/// <param name="Risk">From 0 to 1: how likely the chosen chest ends the run.</param>
/// <param name="Chests">What is in them, beside the one that would end it.</param>
public sealed record MiniGameStage(double Risk, Good[][] Chests);
