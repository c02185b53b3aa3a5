namespace Kestrune.Client.Game;

/// <summary>First steps in a game; the lessons have taken its place.</summary>
public class GameFtueController { }

/// <summary>A first look at the board.</summary>
public class FtueGameView : BgViewBehaviour { }

/// <summary>Tells how to play.</summary>
public class FtueHowToPlayView : BgViewBehaviour { }
