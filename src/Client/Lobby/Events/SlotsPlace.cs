/*
 * Turns the message service's carousel banners whose first action opens casino slots into up to
 * two playable machines. The banners are looked up again at each update and each click, so no copy
 * of them is kept here. Changed message data or a new player level redraws the place.
 */
namespace Kestrune.Client.Lobby;

/// <summary>
/// The place of the two slot machines on the lobby's wall. The message service says whether they can be played.
/// </summary>
public sealed class SlotsPlace : BgViewBehaviour
{
    private const string Name = "slots";
    private const int UsualLevel = 22;

    [FromView("container")]
    private readonly EventPlace _place = null!;

    [FromView]
    private readonly ButtonIndicator _indicator = null!;

    [FromView]
    private readonly Button _btn = null!,
        _btnFive = null!;

    [FromView]
    private readonly Node _reels = null!;

    /// <summary>
    /// Read anew at each use; 22 applies while the lobby's levels have no "slots" entry.
    /// </summary>
    private static int MinLevel => Bg.M.lobby.featureLevels.GetValueOrDefault(Name, UsualLevel);

    /// <summary>Whether a banner of the message service leads to a slot machine.</summary>
    public static bool IsFor(IMSInteractionZone zone) => zone.ActionAt(0)?.Id == BgIMSConsts.ACTION_OPEN_CASINO_SLOTS;

    protected override void OnAdded()
    {
        base.OnAdded();
        listeners.Add(_btn.OnClick, () => Play(0));
        listeners.Add(_btnFive.OnClick, () => Play(1));
        listeners.Add(Bg.C.ims.imsHandler, nameof(IMSController.IMSEventDataChanged), UpdateView);
        listeners.Add<int>(Bg.M.player, nameof(PlayerModel.onLevelUpdate), _ => UpdateView());
        _indicator.UpdateIndicator(0);
        UpdateView();
    }

    private static List<IMSInteractionZone> FindMachines() =>
        [.. Bg.C.ims.imsHandler.GetBanners(BgIMSConsts.BANNER_CAROUSLE).Where(IsFor)];

    private void UpdateView()
    {
        // One banner shows the reels without _btnFive, two show both. A banner opens the place
        // even below MinLevel.
        var machines = FindMachines();
        (_reels.Active, _btnFive.Node.Active) = (machines.Count > 0, machines.Count > 1);
        if (machines.Count > 0)
        {
            _place.ShowWords("");
            _place.ShowOpen();
        }
        else if (Bg.M.player.level < MinLevel)
            _place.ShowLocked(MinLevel, Daylight.Next);
        else
            _place.ShowSoon();
    }

    private void Play(int machine)
    {
        // The list may have shrunk since the last update: index 1 with one banner left gives null,
        // and the place explains itself instead.
        if (FindMachines().ElementAtOrDefault(machine) is { } zone)
            Bg.C.ims.imsHandler.ExecuteAction(zone, 0);
        else
            _place.Explain(MinLevel);
    }
}
