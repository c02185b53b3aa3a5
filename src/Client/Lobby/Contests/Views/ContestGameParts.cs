namespace Kestrune.Client.Lobby;

/// <summary>The list of prizes in the panel that shows a contest beside a running game.</summary>
public sealed class ContestGamePaytableView : BgViewBehaviour;

/// <summary>The invitation to join, in the panel that shows a contest beside a running game.</summary>
public sealed class ContestGameJoinView : BgViewBehaviour;

/// <summary>Shows that a won game has brought the player into the contest.</summary>
public sealed class ContestGameJoinAnimationView : BgViewBehaviour;

/// <summary>The time for which the contest still runs, in its panel beside a running game.</summary>
public sealed class ContestEndGameCounterView : BgViewBehaviour;
