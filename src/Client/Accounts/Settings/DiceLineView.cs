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

    [FromView]
    private readonly Button _backBtn = null!,
        _nextBtn = null!;

    internal static bool HasChoice => Bg.M.trophies.dice.Count > 1 && !Bg.V.HasGame();

    protected override void OnStart()
    {
        var dice = Bg.M.trophies.dice;
        Node.Active = HasChoice;
        if (!Node.Active)
            return;
        var width = _dice.Node.Width;
        var isLong = dice.Count * PairWidth > width;
        _backBtn.Node.Active = _nextBtn.Node.Active = isLong;
        if (isLong)
            width -= _backBtn.Node.Width + _nextBtn.Node.Width;
        _dice.Node.Width = Math.Min(dice.Count, (int)(width / PairWidth)) * PairWidth;
        foreach (var pair in dice)
            DiceTrophyView.Create(pair.id, DiceTrophyView.ViewType.Settings, _dice.Content);
        _backBtn.Interactable = false;
        _backBtn.OnClick.Add(() => Turn(-1));
        _nextBtn.OnClick.Add(() => Turn(1));
        _dice.OnScroll.Add(position => (_backBtn.Interactable, _nextBtn.Interactable) = (position > 0, position < 1));
    }

    private void Turn(int pairs) => _dice.ScrollTo((MathF.Round(_dice.Offset / PairWidth) + pairs) * PairWidth);
}
