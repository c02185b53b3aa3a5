/*
 * Draws one prize of the bar and runs its collection. SetStepView stores the model and wires the
 * button, and ShowState picks the dividers, button, cost and animation. A click only sends a
 * command; the prize flies when OnCollect is run with the awarded goods. Both paths share
 * _isFlying, which blocks updates during the flight, and _shownState, which keeps a later update
 * from replacing the collection's animation with an idle one.
 */
using System.Collections;

namespace Kestrune.Client.Features.Achievements;

/// <summary>A prize above the progress bar. When the player has enough medals for it, a button collects it.</summary>
public sealed class AchievementsProgressBarStep : Component
{
    private const string ANIM_KEY_ACTIVATED = "activated";
    private const string ANIM_KEY_COLLECTED = "collected";
    private const string ANIM_KEY_IDLE_COLLECTED = "idle_collected";
    private const string ANIM_KEY_IDLE = "idle";

    [FromView]
    private readonly Node _goodContainer = null!;

    /// <summary>The dimmed picture of a prize that was collected.</summary>
    [FromView]
    private readonly Node _collectedGood = null!;

    [FromView]
    private readonly Label _costForStepTxt = null!;

    [FromView]
    private readonly Node _cost = null!,
        _bgDivider = null!,
        _fgDivider = null!;

    [FromView]
    private readonly Button _btn = null!;

    private AchievementsProgressBarRewardModel _model = new();
    /// <summary>
    /// The state whose animation was last started. Comparing it with the model's state keeps
    /// repeated updates from restarting the animation.
    /// </summary>
    private string _shownState = "";

    /// <summary>Whether the prize is flying, so that the step isn't updated before it has arrived.</summary>
    private bool _isFlying;

    private static BaseAchievementsController Controller => Achievements.controller;

    private Animator Anim => Node.Get<Animator>()!;

    public void SetStepView(AchievementsProgressBarRewardModel model, long userBalance, bool isMultiday, int stepIdx)
    {
        if (_isFlying)
            return;
        var isNew = model != _model;
        _model = model;
        _costForStepTxt.Text = Currency.Long(model.balance);
        _btn.Interactable = true;
        // The step is updated many times, so the old handler goes first; otherwise one click would
        // send several commands, some with an outdated index.
        _btn.OnClick.RemoveAll();
        _btn.OnClick.Add(() =>
        {
            _btn.Interactable = false;
            if (isMultiday)
                Achievements.SendCollectMultiDaysProgressBarGoodsCommand(stepIdx);
            else
                Achievements.SendCollectDailyProgressBarGoodsCommand(stepIdx);
        });
        ShowState(userBalance, isNew);
    }

    public IEnumerator OnCollect(QuillmarGoodsList awardedGoods)
    {
        // Set before Populate, which then leaves _goodContainer filled, as the goods are about to
        // fly from there.
        _isFlying = true;
        _btn.Node.Active = false;
        _cost.Active = true;
        Populate(_collectedGood);
        Anim.Play(ANIM_KEY_COLLECTED);
        _shownState = AchievementsProgressBarRewardModel.STATE_AWARDED;
        Achievements.controller.baseFeature.PlaySound("reward collected");
        Controller.SetCloseButtonInteractable(false);
        yield return Controller.Deliver(_goodContainer, awardedGoods);
        Controller.SetCloseButtonInteractable(true);
        _isFlying = false;
    }

    private void ShowState(long userBalance, bool isNew)
    {
        var isAwarded = _model.state == AchievementsProgressBarRewardModel.STATE_AWARDED;
        var isReached = userBalance >= _model.balance;
        // With 50 medals and a price of 40, the prize is reached: the front divider shows, and the
        // button replaces the cost unless the prize was awarded.
        _fgDivider.Active = isReached;
        _bgDivider.Active = !isReached;
        _btn.Node.Active = !isAwarded && isReached;
        _cost.Active = !_btn.Node.Active;
        if (isNew || _model.state != _shownState)
            Populate(isAwarded ? _collectedGood : _goodContainer);
        if (_model.state != _shownState)
            Anim.Play(
                isAwarded ? ANIM_KEY_IDLE_COLLECTED
                : isReached ? ANIM_KEY_ACTIVATED
                : ANIM_KEY_IDLE
            );
        _shownState = _model.state;
    }

    private void Populate(Node place)
    {
        // The other container is emptied so that the prize isn't seen twice, except during a
        // flight.
        foreach (var other in new[] { _goodContainer, _collectedGood }.Where(other => other != place && !_isFlying))
            Show(other, new());
        Show(place, new(_model.awardedGoods.Goods.Take(1)));
    }

    private static void Show(Node place, QuillmarGoodsList goods) =>
        Controller.baseFeature.PopulateGoods(place, goods, AchievementsBaseFeature.STEP, CurrencyFormat.SHORT_GROUP);
}
