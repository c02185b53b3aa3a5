namespace Kestrune.Client.Features.BattlePass;

/// <summary>Battle passes; no plan is active.</summary>
public class BgBattlepassController { }
