namespace Kestrune.Client.Accounts;

/// <summary>
/// A line of the settings in which the player chooses their dice. It is hidden for a player with a single pair, and during a
/// game.
/// </summary>
public sealed class DiceLineView : Component
{
    private const float PairWidth = 66;

    [FromView]
    private readonly ScrollView _dice = null!;

    internal static bool HasChoice => Bg.M.trophies.dice.Count > 1 && !Bg.V.HasGame();

    protected override void OnStart()
    {
        var dice = Bg.M.trophies.dice;
        Node.Active = HasChoice;
        if (!Node.Active)
            return;
        _dice.Node.Width = Math.Min(_dice.Node.Width, dice.Count * PairWidth);
        foreach (var pair in dice)
            DiceTrophyView.Create(pair.id, DiceTrophyView.ViewType.Settings, _dice.Content);
    }
}
