using System.Collections;

namespace Kestrune.Client.Economy;

/// <summary>Shows the goods of a bonus, or why the server refuses a bonus.</summary>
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

    /// <summary>Goods that the server has paid, and that the popup has yet to deliver.</summary>
    private QuillmarGoodsList? _paid;

    public BonusCodePopup()
    {
        transitionIn = SCALE_FROM_CENTER;
        transitionOut = SLIDE_OUT_TO_RIGHT;
    }

    /// <summary>Whether the player has claimed the bonus here, so that the server's answer belongs to this popup.</summary>
    public bool hasClaimed { get; private set; }

    /// <summary>
    /// Whether the popup stays open after a login: also while the bonus can still be claimed, since that login doesn't bring the
    /// code again.
    /// </summary>
    protected internal override bool LeaveWhenSeen() => base.LeaveWhenSeen() || _bonus.isOkStatus && !hasClaimed;

    public static BonusCodePopup Create(BonusCodeModel bonus)
    {
        var templates = Bg.assets.templates;
        var popup = (bonus.isErrorState ? templates.bonusError : templates.bonusOk).Instantiate<BonusCodePopup>();
        popup._bonus = bonus;
        // Paid goods have to reach the balance even if the player never presses the button.
        if (bonus.isOnShow)
            popup.owed.TakeOver(popup._paid = bonus.goods);
        else if (bonus.status == BonusCodeModel.BONUS_STATUS_AWARDED)
            popup.Owe(bonus.goods);
        return popup;
    }

    /// <summary>Called when the server has paid the bonus: lets its coins fly to the balance, and closes the popup.</summary>
    public void AwardGoods(long deltaBalance)
    {
        Owe(new QuillmarGoodsList(new GoodCoins(deltaBalance)));
        FrameHooks.StartRoutine(Award());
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

    private void Owe(QuillmarGoodsList goods) => owed.Add(_paid = goods);

    private void OnClick()
    {
        var player = Bg.M.player;
        Bg.Report(
            $"BonusCodePopup: OnClick: isOkStatus: {_bonus.isOkStatus}, user balance: {player.balance}, _bonus.coins: {_bonus.coins}, _bonus.status: {_bonus.status}"
        );
        if (!_bonus.isOkStatus)
        {
            _btn!.Interactable = false;
            Bg.C.sound.PlaySfx("NEW_BUTTON_CLICK");
            player.bonusCode = "";
            FrameHooks.StartRoutine(Award());
            return;
        }
        if (!player.CheckUserIsLoggedIn(nameof(BonusCodePopup)))
            return;
        if (player.bonusCode == "")
            player.bonusCode = _bonus.code ?? "";
        Bg.C.bonus.SendBonusCode();
        // A code that couldn't be sent is still there, and can be tried again.
        hasClaimed = player.bonusCode == "";
        _btn!.Interactable = !hasClaimed;
    }

    private IEnumerator Award()
    {
        if (_paid != null)
            yield return owed.Deliver(_goodsContainer, _paid);
        // The room in which the player has lost everything may be too dear now.
        if (_bonus.code == BonusCodeModel.NEW_PURSE)
            Bg.V.lobby?.roomGroupView.GoToRoom(Bg.M.lobby.GetRecommendedRoom()).DoneQuietly();
        if (!IsDestroyed)
            Close();
    }
}
