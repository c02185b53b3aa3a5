namespace Kestrune.Client.Economy;

/// <summary>
/// The lobby's hourly bonus: a countdown, and then a button that collects the bonus. After some hourly bonuses comes a wheel.
/// </summary>
public class HourlyBonusView : BgViewBehaviour
{
    [FromView]
    private readonly Node _steps = null!;

    [FromView]
    private readonly Button _btnCollect = null!;

    [FromView]
    private readonly Node _bonusIconRegular = null!;

    [FromView]
    private readonly Node _bonusIconMega = null!;

    [FromView]
    private readonly Button _timer = null!;

    [FromView]
    private readonly TextField _bonusTimerText = null!;

    /// <summary>The picture of the bonus, which can be clicked like the button below it.</summary>
    [FromView]
    private readonly Button _bag = null!;

    [FromView]
    private readonly Node _hint = null!;

    [FromView]
    private readonly Node _hourlyBonusSparksContainer = null!;

    [FromView]
    private readonly Emitter _sparks = null!;

    /// <summary>Coins that the server has paid, and that have yet to fly to the balance.</summary>
    private readonly GoodsOnShow _won = new(goods => Bg.C.goods.TryUpdateCoins(goods));

    public bool isRegularBonus => !isMegaBonus;

    public bool isMegaBonus => Bonus.isWheelNext;

    /// <summary>Whether the button that collects the bonus is shown.</summary>
    public bool isReady => _btnCollect.Node.Active;

    public Node activeBonusIcon => isRegularBonus ? _bonusIconRegular : _bonusIconMega;

    private static BonusModel Bonus => Bg.M.bonus;

    public void UpdateView()
    {
        RemoveListeners();
        listeners.Add(Bonus, nameof(BonusModel.onTimeToNextBonusUpdate), OnTimeToNextBonusUpdate);
        _bonusIconRegular.Active = isRegularBonus;
        _bonusIconMega.Active = isMegaBonus;
        var isReady = Bonus.hourlyBonusTimeForNextStage <= 0;
        SetStepsState(isReady && isMegaBonus);
        if (Bonus.hourlyBonusMatrix == null)
        {
            SetReady(false);
            _bonusTimerText.SetTextMapping("COMING SOON");
        }
        else if (isReady)
            ShowAward();
        else
        {
            SetReady(false);
            ShowTime();
            listeners.Add(_bag.OnClick, Explain);
            listeners.Add(_timer.OnClick, Explain);
            Bg.C.bonus.StartTimer();
        }
    }

    /// <summary>Keeps paid coins out of the shown balance until they have flown to it, or this view has closed.</summary>
    public void Owe(long coins) => _won.Add(new(new GoodCoins(coins)));

    /// <summary>Updates the view when a claim was paid or refused.</summary>
    /// <param name="showAnim">Whether the paid coins fly to the balance.</param>
    public void AwardBonus(bool showAnim)
    {
        if (showAnim)
            FlyCoins();
        UpdateView();
    }

    /// <summary>Collects the bonus, as a click on the button does.</summary>
    public void Collect() => _btnCollect.Click();

    /// <summary>Shows that the bonus can be collected now.</summary>
    public void ShowAward()
    {
        Bg.C.bonus.StopTimer();
        SetReady(true);
        _btnCollect.SetTextMapping("collect gift button");
        listeners.Add(_bag.OnClick, _btnCollect.Click);
        listeners.AddOnce(_btnCollect.OnClick, isRegularBonus ? OnBonusClaim : OnBonusMegaClaim);
    }

    protected override void OnAdded()
    {
        base.OnAdded();
        UpdateView();
    }

    protected override void OnRemoved()
    {
        base.OnRemoved();
        _won.End();
        HideSparks();
    }

    private void OnTimeToNextBonusUpdate()
    {
        if (Bonus.hourlyBonusTimeForNextStage > 0)
            ShowTime();
        else
            UpdateView();
    }

    private void OnBonusClaim()
    {
        Close();
        Bg.C.bonus.ClaimHourlyBonus()
            .Catch(_ =>
            {
                if (isDisplayed)
                    UpdateView();
            });
    }

    private void OnBonusMegaClaim()
    {
        Close();
        MegaBonusPopup
            .CreateAsync()
            .Then(popup => Bg.C.popups.ShowPopup(popup, removeCurrent: true, fifo: true))
            .Catch(error =>
            {
                Bg.ReportError($"{nameof(MegaBonusPopup)}: {error.Message}");
                UpdateView();
            });
    }

    private void Close()
    {
        _btnCollect.Interactable = _bag.Interactable = false;
        HideSparks();
    }

    private void SetReady(bool isReady)
    {
        _btnCollect.Interactable = isReady;
        _bag.Interactable = true;
        _timer.Node.Active = !isReady;
        _btnCollect.Node.Active = isReady;
        Node.FindAbove<NextThing>()?.Choose();
        HideSparks();
        if (!isReady)
            return;
        // The sparks play only once, so that an idle lobby doesn't have to be drawn again and again.
        _hourlyBonusSparksContainer.Active = true;
        _sparks.Play();
        activeBonusIcon.Tween().PunchScale(0.16, 0.8);
    }

    private void HideSparks() => _hourlyBonusSparksContainer.Active = false;

    private void SetStepsState(bool includingLast)
    {
        var lit = Bonus.hourlyBonusStage + (includingLast ? 1 : 0);
        for (var i = 0; i < _steps.Children.Count; i++)
            _steps.Children[i].Child("on")!.Active = i < lit;
    }

    /// <summary>Shows a tooltip about the wheel, to which the row of dots leads.</summary>
    private void Explain() =>
        Bg.C.tooltipBase.ShowTooltip(
            "",
            string.Format(
                Bg.M.text.GetText("hourly bonus hint"),
                Currency.Long(LevelUpLobbyPopup.MaxWin),
                Bonus.hourlyBonusMatrix?.Count
            ),
            _hint,
            new ToolTipBase.TooltipConfig { timeToShow = 8, isClickClose = true }
        );

    private void ShowTime() => _bonusTimerText.text = Dates.ConvertToHHMMSS(Bonus.hourlyBonusTimeForNextStage);

    private void FlyCoins()
    {
        if (!isDisplayed)
        {
            _won.End();
            OnCollected();
            return;
        }
        var coins = PrizeFlight.Coins(_won.all.Sum(goods => goods.GetGoodsCoinsValue()));
        Bg.C.cometEffects.CreateCoinBurst(
            _btnCollect.Node.WorldCenter,
            coins with
            {
                Counted = _won.End,
            },
            onTweenCompleted: OnCollected
        );
    }

    /// <summary>
    /// Called when the collected coins have reached the balance: schedules the notice for the next bonus, and may open an offer.
    /// An earlier offer would cover the flying coins.
    /// </summary>
    private static void OnCollected()
    {
        Bg.C.notifications.SendBonusReadyNotification(Bonus.hourlyBonusInterval);
        Bg.C.ims.TriggerEvent(BgIMSConsts.TRIGGER_HOURLY_BONUS);
    }
}
