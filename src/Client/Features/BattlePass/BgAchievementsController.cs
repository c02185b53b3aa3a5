namespace Kestrune.Client.Features.BattlePass;

/// <summary>Achievements; no plan is active.</summary>
public class BgAchievementsController { }
