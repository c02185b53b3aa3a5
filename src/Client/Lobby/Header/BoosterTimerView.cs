using SkiaSharp;

namespace Kestrune.Client.Lobby;

/// <summary>
/// The clock of a booster, which shows for how long games still bring better packs of stickers. New boosters fly to it.
/// </summary>
public sealed class BoosterTimerView : BgViewBehaviour, IGoodsTarget
{
    [FromView]
    private readonly Node _boosterTimerContainer = null!;

    [FromView]
    private readonly TextField _timerTxt = null!;

    [FromView]
    private readonly MultiImage _icon = null!;

    [FromView]
    private readonly FtueBoosterTimerView _ftue = null!;

    private readonly FeatureTimer _endBoostTimeTimer = new();

    GoodsType IGoodsTarget.goodsType => GoodsType.Booster;

    /// <summary>
    /// Whether boosters can fly to the clock. They can even while the clock is hidden, since the first booster makes it
    /// appear.
    /// </summary>
    bool IGoodsTarget.isActive =>
        !IsDestroyed
        && Node.IsActiveInTree
        && (Node.FindAbove<BgPopupBase>() != null || Bg.C.goods.goodsShouldDeliverToLobby);

    SKPoint IGoodsTarget.targetPosition => _icon.Node.WorldCenter;

    string IGoodsTarget.goodName => "booster";

    protected override void OnAdded()
    {
        base.OnAdded();
        listeners.Add(Bg.M.booster.onBoosterTimersUpdate, UpdateView);
        listeners.Add(_endBoostTimeTimer.onPlanTimerUpdate, ShowTime);
        listeners.Add(_endBoostTimeTimer.onPlanTimerEnd, HideView);
        Bg.C.goods.RegisterAsGoodsTarget(this);
        UpdateView();
    }

    protected override void OnRemoved()
    {
        base.OnRemoved();
        RemoveBoosterTimer();
        Bg.C.goods.UnregisterAsGoodsTarget(this);
    }

    protected override void OnPause(bool paused)
    {
        if (!paused)
            UpdateView();
    }

    private void UpdateView()
    {
        if (Bg.M.booster.GetBoosterTimer() is not { } booster)
        {
            RemoveBoosterTimer();
            HideView();
            return;
        }
        SetBoosterActive(true);
        SetIcon(booster.type);
        StartBoosterTimer(booster);
    }

    private void SetBoosterActive(bool isActive)
    {
        _boosterTimerContainer.Active = isActive;
        if (isActive)
            _ftue.TryShowFtue();
        else
            _ftue.Node.Active = false;
    }

    private void SetIcon(int type)
    {
        if (_icon.ContainsSprite($"{type}"))
            _icon.SetSprite($"{type}");
    }

    private void StartBoosterTimer(BoosterTimerModel booster) => _endBoostTimeTimer.StartTimer(booster.endDate);

    private void RemoveBoosterTimer() => _endBoostTimeTimer.RemoveTimer();

    private void ShowTime(int seconds) => _timerTxt.text = Dates.ConvertToDDHHMMSS_Short(seconds);

    /// <summary>Hides the clock, and asks the server which packs the tables bring now that the booster is over.</summary>
    private void HideView()
    {
        if (_boosterTimerContainer.Active)
            Bg.C.album.SendGetTableConfigCommand();
        SetBoosterActive(false);
    }
}
