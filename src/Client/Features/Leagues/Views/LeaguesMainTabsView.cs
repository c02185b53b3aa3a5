/*
 * Switches the lounge between two tabs by turning one tab's look and content on and the other's
 * off. A click goes through Select, which plays a sound, calls Show and raises the controller's
 * event for the new tab. The first choice calls Show directly, so it makes no sound and raises no
 * event.
 */
namespace Kestrune.Client.Features.Leagues;

/// <summary>The tabs of the leagues' lounge: the player's league, and the season.</summary>
public sealed class LeaguesMainTabsView : LoungeModule<BaseLeaguesController>
{
    [FromView]
    private readonly Button _myLeagueTabButton = null!,
        _seasonTabButton = null!;

    /// <summary>The looks of the open tabs. Each lies over its tab's button.</summary>
    [FromView]
    private readonly Node _myLeagueTab = null!,
        _seasonTab = null!;

    [FromView]
    private readonly Node _myLeagueContent = null!,
        _seasonContent = null!;

    private bool _isMyLeagueTabActive = true;

    protected override void OnModel()
    {
        _myLeagueTabButton.OnClick.Add(() => Select(isMyLeague: true));
        _seasonTabButton.OnClick.Add(() => Select(isMyLeague: false));
        Show(!controller.openOnSeasonTab);
        // The request holds for one opening; left set, it would choose the season tab the next
        // time too.
        controller.openOnSeasonTab = false;
    }

    private void Select(bool isMyLeague)
    {
        if (isMyLeague == _isMyLeagueTabActive)
            return;
        services.PlaySound("Leagues_button_click");
        Show(isMyLeague);
        (isMyLeague ? controller.onMyLeagueTabSelected : controller.onSeasonTabSelected).Raise();
    }

    private void Show(bool isMyLeague)
    {
        _isMyLeagueTabActive = isMyLeague;
        _myLeagueTab.Active = _myLeagueContent.Active = isMyLeague;
        _seasonTab.Active = _seasonContent.Active = !isMyLeague;
    }
}
