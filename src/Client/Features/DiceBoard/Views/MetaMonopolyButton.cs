namespace Kestrune.Client.Features.DiceBoard;

/// <summary>The dice board in the lobby. Its badge says that there are rolls to play with.</summary>
public sealed class MetaMonopolyButton : MetaButtonBase
{
    protected override void UpdateIndicator() => indicator.UpdateIndicator("!", controller.indicatorCount > 0);
}
