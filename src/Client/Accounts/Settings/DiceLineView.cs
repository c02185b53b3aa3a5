namespace Kestrune.Client.Accounts;

/// <summary>
/// A line with the player's dice, to choose from. It is missing for a player with a single pair; a game goes on with its
/// own.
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
