namespace Kestrune.Client.Lobby;

/// <summary>What there is to win, in the panel of a running game.</summary>
public sealed class ContestGamePaytableView : BgViewBehaviour;

/// <summary>The panel's invitation to a player who doesn't take part in the contest yet.</summary>
public sealed class ContestGameJoinView : BgViewBehaviour;

/// <summary>Shows that a won game has brought the player into the contest.</summary>
public sealed class ContestGameJoinAnimationView : BgViewBehaviour;

/// <summary>How long the contest still runs, at the end of a game.</summary>
public sealed class ContestEndGameCounterView : BgViewBehaviour;
