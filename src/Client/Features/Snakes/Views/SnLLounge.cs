/*
 * Hosts the board's lounge and the small panels around it that depend on whether the exclusive
 * stage is active. The lounge takes its services from the controller, sets the curtain to match
 * the stage, and reports to the controller once it is shown. Each panel subscribes to controller
 * signals in OnModel and sets its first state there too, so it is right before any signal comes.
 * The panels hold no game state of their own: they read the controller again on each update, and
 * their buttons call straight into it. The sound names are shared with the other views of the
 * feature, such as the token and the prize notices.
 */
using System.Collections;

namespace Kestrune.Client.Features.Snakes;

/// <summary>The lounge of snakes and ladders, and the names of its sounds.</summary>
public sealed class SnLLounge : BaseLounge<BaseSnLController>
{
    public const string SOUND_AMBIENT = "snl_ambient";
    public const string SOUND_AMBIENT_EXCLUSIVE = "snl_ambient_exclusive";
    public const string SOUND_BUTTON_CLICK_COLLECT = "snl_button_collect";
    public const string SOUND_BUTTON_ROLL = "snl_button_roll";
    public const string SOUND_DOUBLE_PRIZE_START = "snl_double_start";
    public const string SOUND_DICE_MANIA_DELIVERY_START = "snl_dice_mania_delivery_start";
    public const string SOUND_DICE_MANIA_DELIVERY_END = "snl_dice_mania_delivery_end";
    public const string SOUND_ROLL_MACHINE_START = "snl_roll_machine_start";
    public const string SOUND_ROLL_MACHINE_END = "snl_roll_machine_end";
    public const string SOUND_ROLL_MACHINE_EXPAND = "snl_roll_machine_expand";
    public const string SOUND_ROLL_MACHINE_COLLAPSE = "snl_roll_machine_collapse";
    public const string SOUND_CONFETTI = "snl_confetti";
    public const string SOUND_RECEIVE_GOODS = "snl_receive_goods";
    public const string SOUND_RECEIVE_RANDOM_GOODS = "snl_receive_random_goods";
    public const string SOUND_TILE_SKIP = "snl_tile_skip";
    public const string SOUND_TILE_LAND = "snl_tile_land";
    public const string SOUND_LADDER = "snl_ladder";
    public const string SOUND_SNAKE = "snl_snake";
    public const string SOUND_BANANA = "snl_banana";
    public const string SOUND_BOOSTER = "snl_booster";
    public const string SOUND_EXCLUSIVE_BACK_BUTTON = "snl_exclusive_back_button";
    public const string SOUND_EXIT_POPUP_APPEAR = "snl_exclusive_exit_popup_appear";
    public const string SOUND_EXIT_POPUP_BUTTON = "snl_exclusive_exit_popup_button";

    /// <summary>The services that play the sounds; null until the lounge has its controller.</summary>
    private IBaseFeature? _services;

    /// <summary>
    /// Runs the base first, then keeps the services in a field so that OnRemoved can still stop
    /// sounds through them. The curtain is optional, and without one the lounge simply goes on.
    /// </summary>
    protected override void OnNormalViewInjectReferencesFinish()
    {
        base.OnNormalViewInjectReferencesFinish();
        _services = _controller.baseFeature;
        // The lounge would otherwise come into view with a board that the camera hasn't found yet.
        var curtain = _controller.GetSubView<ITransitionHandler>();
        if (_controller.isExclusiveStageActive)
            curtain?.SetExclusiveInsideIdle();
        else
            curtain?.SetTierInsideIdle();
        // Finish has to wait, so it runs as a routine and doesn't hold up this method.
        _services.StartRoutine(Finish());
    }

    /// <summary>
    /// Stops both ambient sounds without asking which stage is active. The services are still null
    /// if the lounge is removed before its controller arrived, and then there is nothing to stop.
    /// </summary>
    protected override void OnRemoved()
    {
        _services?.StopSound(SOUND_AMBIENT);
        _services?.StopSound(SOUND_AMBIENT_EXCLUSIVE);
        base.OnRemoved();
    }

    /// <summary>
    /// Holds back OnLoungeFinish until the controller's wait for the lounge to be shown is over.
    /// </summary>
    private IEnumerator Finish()
    {
        yield return _controller.WaitUntilShown();
        _controller.OnLoungeFinish();
    }
}

/// <summary>Shows one of two nodes: for the regular board, or for the exclusive stage.</summary>
public sealed class SnLChangeViewStateOnExclusiveStateChange : LoungeModule<BaseSnLController>
{
    /// <summary>
    /// Either node may be missing from the view, so a view can use this just to hide or just to
    /// show something in one of the stages.
    /// </summary>
    [FromView(Optional = true)]
    private readonly Node? _onWhenRegular = null,
        _onWhenExclusive = null;

    protected override void OnModel()
    {
        Listen(controller.onExclusiveStageStateChange, UpdateView);
        UpdateView();
    }

    /// <summary>
    /// Both nodes follow the same flag in opposite ways, so the two are never switched on together
    /// here.
    /// </summary>
    private void UpdateView()
    {
        if (_onWhenRegular != null)
            _onWhenRegular.Active = !controller.isExclusiveStageActive;
        if (_onWhenExclusive != null)
            _onWhenExclusive.Active = controller.isExclusiveStageActive;
    }
}

/// <summary>The button that opens the explanation, and the time until the plan ends.</summary>
public sealed class SnLInfoButtonView : LoungeModule<BaseSnLController>
{
    [FromView]
    private readonly Node _container = null!;

    [FromView]
    private readonly Button _btn = null!;

    [FromView]
    private readonly Label _planTimerText = null!;

    protected override void OnModel()
    {
        _btn.OnClick.Add(controller.OpenInfo);
        Listen(controller.onInteractableChange, isFree => _btn.Interactable = isFree);
        Listen(controller.onExclusiveStageStateChange, UpdateView);
        Listen(controller.onPlanTimerUpdate, UpdateTimer);
        UpdateView();
    }

    /// <summary>
    /// The container must be switched before the timer is written, because UpdateTimer skips a
    /// hidden container. On the return from the exclusive stage, this order refreshes the text at
    /// once, without waiting for the next tick.
    /// </summary>
    private void UpdateView()
    {
        _container.Active = !controller.isExclusiveStageActive;
        UpdateTimer(controller.remainingSeconds);
    }

    /// <summary>
    /// Ticks that come during the exclusive stage are dropped, as the label is hidden then.
    /// </summary>
    private void UpdateTimer(int seconds)
    {
        if (_container.Active)
            services.SetTimerText(_planTimerText, seconds);
    }
}

/// <summary>Tells the player that the plan has ended.</summary>
public sealed class SnLOutOfTimeView : LoungeModule<BaseSnLController>
{
    [FromView]
    private readonly Node _container = null!;

    [FromView]
    private readonly Button _closeBtn = null!;

    /// <summary>
    /// Covers both ways to meet the end of the plan: the signal shows the panel if time runs out
    /// while the lounge is open, and the check for 0 seconds shows it if the plan was over already.
    /// Nothing here hides it again; its button leaves the feature.
    /// </summary>
    protected override void OnModel()
    {
        _closeBtn.OnClick.Add(controller.ExitFeature);
        Listen(controller.onTimerEndTimeToCloseFeature, () => _container.Active = true);
        _container.Active = controller.remainingSeconds == 0;
    }
}

/// <summary>Shows the player's gems in the exclusive stage, where they pay for rolls.</summary>
public sealed class SnLGemsView : LoungeModule<BaseSnLController>
{
    [FromView]
    private readonly Node _container = null!;

    [FromView]
    private readonly Label _gemAmount = null!;

    [FromView]
    private readonly Button _buyButton = null!;

    protected override void OnModel()
    {
        _buyButton.OnClick.Add(controller.OpenGemPurchaseView);
        Listen(controller.onGemBalanceChange, UpdateView);
        Listen(controller.onExclusiveStageStateChange, UpdateView);
        UpdateView();
    }

    /// <summary>
    /// Writes the amount even while the container is hidden, so the number is already current when
    /// the exclusive stage begins.
    /// </summary>
    private void UpdateView()
    {
        _container.Active = controller.isExclusiveStageActive;
        _gemAmount.Text = $"{controller.gemBalance}";
    }
}
