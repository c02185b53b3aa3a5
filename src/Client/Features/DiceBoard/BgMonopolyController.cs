namespace Kestrune.Client.Features.DiceBoard;

/// <summary>The dice board; no plan is active.</summary>
public class BgMonopolyController { }
