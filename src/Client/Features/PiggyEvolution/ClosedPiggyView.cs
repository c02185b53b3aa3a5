/*
 * Shows the level at which the piggy bank opens, and explains it in a tooltip on a click. The view
 * is updated when it is added and whenever the player's level changes, so it disappears during
 * play once the level is reached.
 */
namespace Kestrune.Client.Features.PiggyEvolution;

/// <summary>The dark piggy bank in the lobby's header for a player whose level is still too low for it.</summary>
public sealed class ClosedPiggyView : BgViewBehaviour
{
    [FromView]
    private readonly Node _container = null!,
        _hint = null!;

    [FromView]
    private readonly Awakening _thing = null!;

    [FromView]
    private readonly Label _level = null!;

    [FromView]
    private readonly Button _btn = null!;

    private static int MinLevel => Bg.M.lobby.piggyMinLevel;

    protected override void OnAdded()
    {
        base.OnAdded();
        listeners.Add(_btn.OnClick, Explain);
        listeners.Add<int>(Bg.M.player, nameof(PlayerModel.onLevelUpdate), _ => UpdateView());
        UpdateView();
    }

    private void UpdateView()
    {
        // The minimum level itself already counts as open: with a minimum of 5, level 4 shows the
        // container and level 5 hides it.
        _container.Active = Bg.M.player.level < MinLevel;
        _thing.Show(Daylight.Next);
        _level.Text = string.Format(Bg.M.text.GetText("place opens at"), MinLevel);
    }

    private void Explain() =>
        Bg.C.tooltipBase.ShowTooltip(
            "",
            string.Format(Bg.M.text.GetText("table unlocks at level"), MinLevel),
            _hint,
            new ToolTipBase.TooltipConfig
            {
                timeToShow = 5,
                isClickClose = true,
                isBelow = true,
            }
        );
}
