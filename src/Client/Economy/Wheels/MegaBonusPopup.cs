namespace Kestrune.Client.Economy;

/// <summary>Shows the wheel that comes after some hourly bonuses. The server draws the prize when the player spins.</summary>
public sealed class MegaBonusPopup : BgPopupBase
{
    private const float FountainTime = 3;

    [FromView("prizeWheel")]
    private readonly MegaBonusWheel _wheel = null!;

    [FromView]
    private readonly Button _spinBtn = null!;

    [FromView]
    private readonly Node _wheelFadeMask = null!;

    [FromView]
    private readonly TextField _titleText = null!;

    [FromView]
    private readonly Node _dashboard = null!;

    [FromView]
    private readonly Node _friends = null!;

    [FromView]
    private readonly TextField _friendsBonusDesc = null!;

    [FromView]
    private readonly TextField _friendsBonusAmount = null!;

    [FromView]
    private readonly TextField _bonusAmountDesc = null!;

    [FromView]
    private readonly TextField _bonusAmountAmount = null!;

    [FromView]
    private readonly TextField _totalAmountDesc = null!;

    [FromView]
    private readonly TextField _totalAmountAmount = null!;

    [FromView]
    private readonly TextField _tooltipText1 = null!,
        _tooltipText2 = null!,
        _tooltipText3 = null!;

    [FromView]
    private readonly Button _collectButton = null!,
        _inviteBtn = null!;

    [FromView]
    private readonly Emitter _CoinFountain = null!;

    private readonly GoodsOnShow _owed = new();
    private QuillmarGoodsList _won = new(),
        _fromFriends = new();
    private bool _hasSpinned;
    private bool _isCollected;

    public MegaBonusPopup() => transitionOut = SLIDE_OUT_DOWN;

    private static BonusModel Bonus => Bg.M.bonus;

    public static IPromise<MegaBonusPopup> CreateAsync() =>
        BgViewFactory.CreateAsync<MegaBonusPopup>(
            Bg.assets.templates.megaBonus,
            (Action<MegaBonusPopup>?)null,
            showPreloader: true
        );

    /// <summary>Holds back the coins that the player's friends add to the prize, as the popup still has to show them.</summary>
    public void Owe(long fromFriends) => _owed.Add(_fromFriends = new(new GoodCoins(fromFriends)));

    /// <summary>Turns the wheel to the prize that the server has drawn.</summary>
    public void SpinWheel()
    {
        if (_hasSpinned)
            return;
        _hasSpinned = true;
        _owed.HandOver(_fromFriends);
        _won = new(new GoodCoins(Bonus.megaBonusChipsAmount + Bonus.megaBonusFriendsChipsAmount));
        _owed.Add(_won);
        SetButtons(false);
        _titleText.Node.Active = false;
        _wheel.SetStopSegemnt(0);
        _wheel.Spin(ShowDashboard);
    }

    /// <summary>Lets the player try again or leave after a spin that has failed.</summary>
    public void OnRefused()
    {
        // The refusal is for a second claim, which was sent while the answer to the first one was late.
        if (_hasSpinned)
            return;
        // The player gets the friends' coins all the same.
        _owed.End(_fromFriends);
        Bonus.megaBonusFriendsChipsAmount = 0;
        SetButtons(true);
    }

    /// <summary>Whether the player still has to collect the drawn prize. The popup then stays open after a login.</summary>
    protected internal override bool LeaveWhenSeen() => _hasSpinned && !_isCollected;

    public override void OnCloseClick()
    {
        Bg.C.sound.PlaySfx("NEW_BUTTON_CLICK");
        base.OnCloseClick();
    }

    protected override void OnAdded()
    {
        base.OnAdded();
        Bg.V.preloader.Hide();
        Bg.C.popups.SetModalAlpha(BgPopupManager.MODAL_BG_ALPHA_PROMO);
        listeners.Add(_inviteBtn.OnClick, OnInviteClicked);
        listeners.Add(_collectButton.OnClick, OnCollectClick);
        if (_hasSpinned)
            return;
        _wheel.Initialize(MegaBonusWheel.WheelType.MEGABONUS_WHEEL_TYPE);
        _titleText.SetTextMapping("megabonus title spin");
        _spinBtn.SetTextMapping("mega bonus spin button");
        listeners.Add(_spinBtn.OnClick, OnSpinClick);
    }

    /// <summary>Collects the drawn prize if the popup closes before the player has collected it.</summary>
    protected override void OnLeft()
    {
        base.OnLeft();
        if (_hasSpinned && !_isCollected)
            Collect();
        else if (!_hasSpinned && Bg.V.lobby is { isDisplayed: true } lobby)
            lobby.hourlyBonus.UpdateView();
        _owed.End();
        if (!_isCollected)
            return;
        Bg.C.notifications.SendBonusReadyNotification(Bonus.hourlyBonusInterval);
        CheckForPremiumSpin();
    }

    /// <summary>Offers another turn of the wheel for money, if the player can buy one.</summary>
    private static void CheckForPremiumSpin()
    {
        const MegaBonusWheel.WheelType premium = MegaBonusWheel.WheelType.PREMIUM_WHEEL_TYPE;
        if (BgIMSController.IsWheelConfigured(premium))
            Bg.C.popups.DisplayPopup(() => WheelForMoneyPopup.CreateAsync(premium), PopupDisplayMode.AddLast).Done();
    }

    private void OnSpinClick()
    {
        if (!Bg.M.player.CheckUserIsLoggedIn(nameof(MegaBonusPopup)))
            return;
        SetButtons(false);
        (Bonus.megaBonusFriendsChipsAmount, Bonus.megaBonusFriendsTotalChipsAmount) = (0, 0);
        (Bonus.megaBonusFriendsXPAmount, Bonus.megaBonusFriendsTotalXPAmount) = (0, 0);
        if (Bg.M.gifts.friendsList.Count > 0)
            Bg.C.comms.Send(BgMessages.Create<ClaimBonusCommand>(ClaimBonusCommand.BONUS_TYPE_FRIENDS));
        Bg.C.bonus.ClaimHourlyBonus()
            .Catch(_ =>
            {
                if (!IsDestroyed)
                    OnRefused();
            });
    }

    private void SetButtons(bool areUsable)
    {
        _spinBtn.Interactable = areUsable;
        if (closeButton != null)
            closeButton.button.Interactable = areUsable;
    }

    private void ShowDashboard()
    {
        Bg.C.sound.StopFXSound("BONUS_WHEEL_START");
        Bg.C.sound.PlaySfx("BONUS_WHEEL_END");
        _wheelFadeMask.Active = true;
        _spinBtn.Node.Active = false;
        _dashboard.Active = true;
        var friends = Math.Min(Bonus.maxFriendsNum, Bg.M.gifts.friendsList.Count);
        _friends.Active = Bonus.megaBonusFriendsChipsAmount > 0;
        _friendsBonusDesc.SetTextMapping("megabonus friends bonus desc");
        _friendsBonusAmount.text =
            $"{friends}  x  {Currency.Long((long)(Bonus.friendsBonusData?.FirstOrDefault() ?? 0))}";
        _bonusAmountDesc.SetTextMapping("megabonus bonus amount desc");
        _bonusAmountAmount.text = Currency.Long(Bonus.megaBonusChipsAmount);
        _totalAmountDesc.SetTextMapping("megabonus total bonus desc");
        _totalAmountAmount.text = Currency.Long(Bonus.megaBonusChipsAmount + Bonus.megaBonusFriendsChipsAmount);
        _tooltipText1.SetTextMapping("megabonus tooltiptext1");
        _tooltipText2.SetTextMapping("megabonus tooltiptext2");
        _tooltipText3.SetTextMapping("megabonus tooltiptext3", Bonus.maxFriendsNum);
        _collectButton.SetTextMapping("mega bonus collect button");
        _inviteBtn.SetTextMapping("mega bonus invite button");
        if (closeButton != null)
            closeButton.button.Interactable = true;
    }

    /// <summary>Opens the popup in which the player invites friends. The prize can be collected afterwards.</summary>
    private static void OnInviteClicked() =>
        Bg.C.popups.DisplayPopup(SocialPopup.Create(SocialPopup.Tab.Invite), PopupDisplayMode.ShowAndKeep);

    private void OnCollectClick()
    {
        Bg.C.sound.PlaySfx("WHEEL_FOR_MONEY_COLLECT");
        _collectButton.Interactable = _inviteBtn.Interactable = false;
        Collect();
        _CoinFountain.Play();
        Timer
            .Delay(FountainTime)
            .Done(() =>
            {
                // The next answer of the message service says whether something may open again.
                Bg.C.ims.TriggerEvent(BgIMSConsts.TRIGGER_MEGA_BONUS, deleteAfterTriggering: true);
                if (!IsDestroyed)
                    Close();
            });
    }

    private void Collect()
    {
        _isCollected = true;
        // After another login, the balance already includes the coins.
        if (_owed.HandOver(_won))
            Bg.C.goods.TryUpdateCoins(_won);
        if (Bonus.megaBonusXPAmount > 0)
            Bg.M.player.xp = Bonus.megaBonusTotalXPAmount;
        Bg.V.lobby?.hourlyBonus.AwardBonus(false);
    }
}
