/*
 * Slides a bar with the player's balances, level and picture in and out, and handles the clicks on
 * its parts. Init notes where the bar rests, and both slides are measured from there, so it has to
 * run before HideBar or ShowBar. OnAdded ties the buttons and the player's gem balance to their
 * handlers. The store and the profile open from here only if headerType is Lobby.
 */
using SkiaSharp;

namespace Kestrune.Client.Lobby;

/// <summary>Base of the headers of the lobby and of a game's result, with the player's balance and level.</summary>
public abstract class HeaderViewBase : BgViewBehaviour
{
    public const float height = 130;

    private const double SlideDuration = 0.4;

    [FromView]
    private readonly XpProgressBarView _xpProgressBarView = null!;

    [FromView]
    private readonly BalanceItemView _balanceItemView = null!;

    [FromView]
    private readonly AvatarView _profilePicture = null!;

    [FromView]
    private readonly Button _settingsButton = null!;

    [FromView]
    private readonly TextField _gemBalanceTxt = null!;

    [FromView]
    private readonly Button _gemBalancePlusBtn = null!;

    private float _defaultPosY;
    private Tween? _slide;

    /// <summary>The places that have a header: the lobby, and the result of a game.</summary>
    public enum HeaderType
    {
        Lobby = 0,
        EndGame = 1,
    }

    public abstract HeaderType headerType { get; }

    public XpProgressBarView xpProgressBarView => _xpProgressBarView;

    public BalanceItemView balanceItemView => _balanceItemView;

    public AvatarView profilePicture => _profilePicture;

    public Button settingsButton => _settingsButton;

    /// <summary>The part of the header that slides in and out.</summary>
    protected virtual Node Bar => Node;

    /// <summary>Lets the player's picture be clicked again.</summary>
    public void Unlock() => _profilePicture.SetInteractable(true);

    /// <summary>
    /// The target is measured from the resting place, not from the current one, so hiding twice
    /// moves the bar no further: from a rest at 0 it goes to -130 both times.
    /// </summary>
    public IPromise HideBar(bool animate) => MoveBar(_defaultPosY - height, animate);

    public IPromise ShowBar(bool animate)
    {
        Node.Active = true;
        return MoveBar(_defaultPosY, animate);
    }

    public virtual void OnBuyClick()
    {
        if (headerType == HeaderType.Lobby)
            Bg.C.ims.ShowCashier();
    }

    public virtual void OpenSettings() => Bg.C.popups.ShowPopup(SettingsPopupNew.Create(), true, true);

    public void OnGemBalanceUpdate(long gemBalance) => _gemBalanceTxt.text = Currency.Long(gemBalance);

    public virtual void OnGemBalancePlusClick()
    {
        // Outside the lobby the event isn't even triggered. In the lobby the cashier opens only if
        // the trigger returns false.
        if (headerType == HeaderType.Lobby && !Bg.C.ims.TriggerEvent(BgIMSConsts.TRIGGER_INSUFFICIENT_GEMS_EXCHANGE))
            Bg.C.ims.ShowCashier();
        Bg.Report("Gem Balance Plus Click");
    }

    public void OnProfilePictureTouch()
    {
        if (headerType != HeaderType.Lobby || !Bg.M.player.CheckUserIsLoggedIn(nameof(OnProfilePictureTouch)))
            return;
        Bg.C.sound.PlaySfx("NEW_BUTTON_CLICK");
        // Locked until the profile's promise ends, so that a second click can't open another one.
        // Finally unlocks the picture after a failure too.
        _profilePicture.SetInteractable(false);
        PlayerProfile.Show(PopupDisplayMode.AddNext).Finally(Unlock).Done();
    }

    protected override void Init()
    {
        base.Init();
        _defaultPosY = Bar.Position.Y;
    }

    protected override void OnAdded()
    {
        base.OnAdded();
        _profilePicture.SetModel(Bg.M.player);
        // AvatarView makes itself unclickable when it is created, so without this the picture
        // would ignore clicks.
        Unlock();
        listeners.Add(_profilePicture.onProfileClick, OnProfilePictureTouch);
        listeners.Add(_settingsButton.OnClick, OpenSettings);
        listeners.Add(_gemBalancePlusBtn.OnClick, OnGemBalancePlusClick);
        listeners.Add<long>(Bg.M.player, nameof(PlayerModel.onGemBalanceUpdate), OnGemBalanceUpdate);
        // The listener only hears of later changes, so the present amount is shown here.
        OnGemBalanceUpdate(Bg.M.player.gemBalance);
    }

    private IPromise MoveBar(float y, bool animate)
    {
        // A slide that is cut short counts as done, so that nobody waits for it.
        _slide?.Complete();
        if (!animate)
        {
            Bar.Position = new SKPoint(Bar.Position.X, y);
            return Promise.Resolved();
        }
        var promise = new Promise();
        _slide = Bar.Tween().MoveY(y, SlideDuration, Ease.OutQuad).OnDone(promise.Resolve);
        return promise;
    }
}
