/*
 * Decides whether the lobby's mini-game button is visible, and loads its picture from the banner
 * zone. Once added, it runs UpdateView directly and again whenever the mini-game plans or the
 * message data change. Success passes the game to the button view, which activates itself; a
 * missing game, a missing or expired zone, or a failed picture hides it through OnInitFail.
 */
namespace Kestrune.Client.Features.MiniGame;

/// <summary>
/// The place for the mini-game's button in the lobby. It stays hidden as long as there is no mini-game, or the message service
/// has no banner for the button.
/// </summary>
public sealed class LobbyMiniGameButtonContainer : BgViewBehaviour
{
    private const float CLICKS_INTERVAL_TIME = 3;

    [FromView]
    private readonly CollectiblesGiftsBtnView _btnView = null!;

    [FromView]
    private readonly Picture _picture = null!;

    private string _shownPicture = "";

    private static MiniGamesController Games => Bg.C.miniGames;

    public void UpdateView()
    {
        if (
            Bg.M.miniGames.GetMiniGame(MiniGameModel.PlanType.Lobby) is not { } game
            || Bg.C.ims.GetIZoneByLocation(BgIMSConsts.BANNER_MINI_GAME) is not { } zone
            || IMSController.IsIZoneExpired(zone)
        )
        {
            OnInitFail();
            return;
        }
        _btnView.Init(game);
        if (_shownPicture == zone.Source)
            return;
        // Remembered before the load ends, so that further updates in the meantime don't request
        // the same picture again.
        _shownPicture = zone.Source;
        zone.LoadIMSSprite()
            .Done(
                sprite =>
                {
                    // The load can finish after this view is destroyed, when the picture must no
                    // longer be touched.
                    if (!IsDestroyed)
                        _picture.Sprite = sprite;
                },
                error =>
                {
                    Bg.ReportError($"no picture for {zone}: {error.Message}");
                    if (!IsDestroyed)
                        OnInitFail();
                }
            );
    }

    protected override void Init()
    {
        base.Init();
        // The click handler is added here and not in UpdateView, which runs repeatedly and would
        // add it each time.
        _btnView.RegisterOnClick(() => Games.OpenMiniGame(MiniGameModel.PlanType.Lobby), CLICKS_INTERVAL_TIME);
    }

    protected override void OnAdded()
    {
        base.OnAdded();
        listeners.Add(Bg.M.miniGames.onMiniGamePlansChanged, UpdateView);
        listeners.Add(Bg.C.ims.imsHandler, nameof(IMSController.IMSEventDataChanged), UpdateView);
        UpdateView();
    }

    private void OnInitFail()
    {
        // Forgetting the source makes the next successful update load the picture again, even if
        // the zone's source is unchanged.
        _shownPicture = "";
        _btnView.Node.Active = false;
    }
}
