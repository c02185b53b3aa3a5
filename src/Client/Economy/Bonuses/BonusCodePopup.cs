using System.Collections;

namespace Kestrune.Client.Economy;

/// <summary>Shows the goods of a bonus that the player can claim or has got, or why the server refuses a bonus.</summary>
public sealed class BonusCodePopup : OwingPopup
{
    public const string SUCCESSFUL_BONUS_MESSAGE = "bonus code message";
    public const string COLLECT_BUTTON = "bonus code collect button";
    public const string KEEP_PLAYING_BUTTON = "bonus code keep playing button";
    public const string ERROR_SORRY = "bonus code sorry txt";
    public const string ERROR_EXPIRED = "bonus code gift expired txt";
    public const string ERROR_ALREADY_COLLECTED = "bonus code gift collected txt";
    public const string ERROR_REACHED_MAX_COLLECTED_USERS = "bonus code gift reached max txt";

    private static readonly Dictionary<string, string> Errors = new()
    {
        [BonusCodeModel.BONUS_STATUS_NA] = ERROR_EXPIRED,
        [BonusCodeModel.BONUS_STATUS_ALLREADY_CLAIMED] = ERROR_ALREADY_COLLECTED,
        [BonusCodeModel.BONUS_STATUS_EXPIRED] = ERROR_EXPIRED,
        [BonusCodeModel.BONUS_STATUS_LIMIT] = ERROR_REACHED_MAX_COLLECTED_USERS,
    };

    [FromView]
    private readonly TextField _msgTxt = null!;

    [FromView(Optional = true)]
    private readonly Button? _btn = null;

    [FromView(Optional = true)]
    private readonly Node? _goodsContainer = null;

    [FromView(Optional = true)]
    private readonly TextField? _sorryTxt = null;

    private BonusCodeModel _bonus = null!;

    public BonusCodePopup()
    {
        transitionIn = SCALE_FROM_CENTER;
        transitionOut = SLIDE_OUT_TO_RIGHT;
    }

    public static BonusCodePopup Create(BonusCodeModel bonus)
    {
        var templates = Bg.assets.templates;
        var popup = (bonus.isErrorState ? templates.bonusError : templates.bonusOk).Instantiate<BonusCodePopup>();
        popup._bonus = bonus;
        // Paid goods have to reach the balance even if the player never presses the button.
        if (bonus.isOnShow)
            popup.owed.TakeOver(bonus.goods);
        else if (bonus.status == BonusCodeModel.BONUS_STATUS_AWARDED)
            popup.owed.Add(bonus.goods);
        return popup;
    }

    /// <summary>
    /// Called when the server has paid the bonus that the player has claimed here: lets its coins fly to the balance, and closes
    /// the popup.
    /// </summary>
    public void AwardGoods(long deltaBalance)
    {
        owed.Add(_bonus.goods = new(new GoodCoins(deltaBalance)));
        FrameHooks.StartRoutine(Award());
    }

    /// <summary>Claims the offered bonus, which the player would otherwise lose by closing the popup.</summary>
    public override void OnCloseClick()
    {
        if (_bonus.isOkStatus && _btn!.Interactable)
            OnClick();
        else
            base.OnCloseClick();
    }

    protected override void OnAdded()
    {
        base.OnAdded();
        if (_bonus.isErrorState)
        {
            _sorryTxt?.SetTextMapping(ERROR_SORRY);
            _msgTxt.SetTextMapping(Errors.GetValueOrDefault(_bonus.status ?? "", ERROR_EXPIRED));
            return;
        }
        _msgTxt.SetTextMapping(
            _bonus.code == BonusCodeModel.NEW_PURSE ? "bonus new purse message" : SUCCESSFUL_BONUS_MESSAGE
        );
        Bg.C.goods.PopulateGoods(
            _goodsContainer!,
            _bonus.goods,
            new PromotionGoodsTemplates_OneSizeWithCoins(),
            CurrencyFormat.SHORT_GROUP
        );
        _btn!.Interactable = true;
        _btn.SetTextMapping(_bonus.isOkStatus ? COLLECT_BUTTON : KEEP_PLAYING_BUTTON);
        listeners.Add(_btn.OnClick, OnClick);
    }

    private void OnClick()
    {
        Bg.Report(
            $"BonusCodePopup: OnClick: isOkStatus: {_bonus.isOkStatus}, user balance: {Bg.M.player.balance}, _bonus.coins: {_bonus.coins}, _bonus.status: {_bonus.status}"
        );
        _btn!.Interactable = false;
        if (!_bonus.isOkStatus)
        {
            Bg.C.sound.PlaySfx("NEW_BUTTON_CLICK");
            FrameHooks.StartRoutine(Award());
        }
        // Without a connection, the bonus is offered again after the next login.
        else if (Bg.M.player.CheckUserIsLoggedIn(nameof(BonusCodePopup)))
            Bg.C.bonus.SendBonusCode();
    }

    private IEnumerator Award()
    {
        yield return owed.Deliver(_goodsContainer, _bonus.goods);
        // The room in which the player has lost everything may be too dear now.
        if (_bonus.code == BonusCodeModel.NEW_PURSE)
            Bg.V.lobby?.roomGroupView.GoToRoom(Bg.M.lobby.GetRecommendedRoom()).DoneQuietly();
        if (!IsDestroyed)
            Close();
    }
}
