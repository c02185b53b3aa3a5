/*
 * Shows what surrounds the board in the lava quest's lounge: the banner, the invitation to join,
 * the prize and the fall. Each view sets the visibility of its own container. The banner and the
 * invitation follow the controller's events, while the prize and the fall appear when their Show
 * method is called. Clicks on the buttons go to the controller, and the views change when its
 * events come back, so no view here switches another one directly.
 */
using System.Collections;

namespace Kestrune.Client.Features.LavaQuest;

/// <summary>
/// The signs that say how many games the player has won in the lava quest, and how many competitors are left.
/// </summary>
public sealed class LavaQuestMainBannerView : LoungeModule<BaseLavaQuestController>, ILavaQuestMainBannerView
{
    [FromView]
    private readonly Node _container = null!;

    [FromView]
    private readonly Label _ctaText = null!,
        _gamesThresholdText = null!,
        _playersThresholdText = null!;

    [FromView]
    private readonly LavaFigure _userImage = null!,
        _other = null!;

    /// <summary>Whether a prize or a fall is shown in the banner's place.</summary>
    private bool _isReplaced;

    public void DisableContainer()
    {
        // Without this flag, the next change of progress or table configs would bring the banner
        // back through Show.
        _isReplaced = true;
        _container.Active = false;
    }

    protected override void OnModel()
    {
        Listen(controller.onLoungeReady, Show);
        Listen(controller.onPlanProgressChanged, Show);
        // A new assignment ends the replacement by a prize or a fall. The other events leave the
        // flag alone, so a hidden banner stays hidden.
        Listen(controller.onAssignedToLavaQuest, SetOut);
        Listen(controller.onTableConfigsChanged, Show);
        controller.GetUserImage(_userImage.Show);
    }

    private void SetOut()
    {
        // Has to come before Show, which reads the flag.
        _isReplaced = false;
        Show();
    }

    private void Show()
    {
        _container.Active = controller.isAssignedToLavaQuest && !_isReplaced;
        // The lowest minimum bet among the table configs: bets of 500, 200 and 1000 give 200. It
        // is null as long as there are no configs.
        var least = controller.tableConfigs?.configs?.Min(config => config.minBet);
        var isUnderWay = controller.questStatus == LavaQuestStatus.InProgress;
        _ctaText.Node.Active = isUnderWay && least != null;
        // The 0 is never seen, since the label is hidden when no lowest bet is known.
        services.LocaliseText(_ctaText, "lava quest main cta", Currency.Long(least ?? 0));
        _gamesThresholdText.Text = $"{controller.currentStage}/{controller.stagesThreshold}";
        _playersThresholdText.Text = $"{controller.remainingCompetitorsCount}/{controller.initialCompetitors}";
        // The first remaining competitor stands for all the others. With nobody left, the picture
        // shown before stays.
        if (controller.remainingCompetitors is [var first, ..])
            controller.GetOpponentImage(first.fbId, first.avatarId, _other.Show);
    }
}

/// <summary>Invites the player to join the lava quest.</summary>
public sealed class LavaQuestJoinView : LoungeModule<BaseLavaQuestController>
{
    [FromView]
    private readonly Node _container = null!,
        _coinsAmount = null!;

    [FromView]
    private readonly LavaFigure _userImage = null!;

    [FromView]
    private readonly Button _joinButton = null!;

    protected override void OnModel()
    {
        Listen(controller.onLoungeReady, Show);
        Listen(controller.onAssignedToLavaQuest, Show);
        Listen(controller.onInteractableChange, isFree => _joinButton.Interactable = isFree);
        controller.GetUserImage(_userImage.Show);
        _joinButton.OnClick.Add(() =>
        {
            services.PlaySound(LavaQuestLounge.SOUND_BUTTON_CLICK);
            // The invitation does not hide itself on the click. It goes when onAssignedToLavaQuest
            // arrives and Show finds the player assigned.
            controller.AssignToLavaQuest();
        });
        // Sets the container and the prize at once, without waiting for the first event.
        Show();
    }

    private void Show()
    {
        // The banner needs an assigned player and the invitation one who is not, so the two take
        // turns. After a prize or a fall has replaced the banner, an assigned player sees neither.
        _container.Active = !controller.isAssignedToLavaQuest;
        // Without a prize pool, the amount is 0.
        _coinsAmount.Find<Label>()!.Text = Currency.Long(controller.GetPlanPrizePool?.GetGoodsCoinsValue() ?? 0);
    }
}

/// <summary>Shows the player's prize until it is collected.</summary>
public sealed class LavaQuestWinView : LoungeModule<BaseLavaQuestController>, ILavaQuestWinScreenView
{
    [FromView]
    private readonly Node _container = null!,
        _mainGoodsContainer = null!,
        _coinsContainer = null!,
        _goodsContainer = null!;

    [FromView]
    private readonly Label _ctaText = null!;

    [FromView]
    private readonly Button _collectBtn = null!;

    public void Show()
    {
        services.PlaySound(LavaQuestLounge.SOUND_WIN_SCREEN);
        _container.Active = true;
        services.LocaliseText(_ctaText, "lava quest win cta", controller.remainingCompetitorsCount);
        // Without a prize, an empty list is passed, so the containers are still filled by the same
        // call.
        services.PopulateGoodsCoinText(
            _mainGoodsContainer,
            _coinsContainer,
            _goodsContainer,
            controller.GetUserPrize ?? new(),
            "win screen collect"
        );
        // The animator belongs on the view's own node and the emitter on the container, and the
        // view needs both.
        Node.Get<Animator>()!.Play("enter");
        _container.Get<Emitter>()!.Play();
    }

    /// <summary>
    /// Hands over the node that Show has filled with the prize, so Show has to come first. The
    /// caller runs the returned routine.
    /// </summary>
    public IEnumerator CollectionRoutine(OwedGoods prize, QuillmarGoodsList goods) =>
        prize.Deliver(_mainGoodsContainer, goods);

    protected override void OnModel()
    {
        // The button would otherwise look usable while the lounge accepts no input, or when the prize is taken.
        Listen(controller.onInteractableChange, isFree => _collectBtn.Interactable = isFree && !controller.hasWonPlan);
        _collectBtn.OnClick.Add(() =>
        {
            services.PlaySound(LavaQuestLounge.SOUND_BUTTON_CLICK);
            controller.CollectReward();
        });
    }
}

/// <summary>Tells the player of their fall into the lava, and offers another attempt.</summary>
public sealed class LavaQuestLoseView : LoungeModule<BaseLavaQuestController>, ILavaLosingScreenView
{
    [FromView]
    private readonly Node _container = null!;

    [FromView]
    private readonly LavaFigure _userImage = null!;

    [FromView]
    private readonly Button _playAgainButton = null!;

    /// <summary>
    /// The stone is sought in this view's own container by the number of the current stage, so a
    /// fall at stage 3 hides NC_Tile_3. If there is no such node, nothing is hidden.
    /// </summary>
    public void Show()
    {
        services.PlaySound(LavaQuestLounge.SOUND_LOSS_SCREEN);
        _container.Active = true;
        // The stone that sank with the player would otherwise still be there.
        _container.Descendant($"NC_Tile_{controller.currentStage}")?.Active = false;
        Node.Get<Animator>()!.Play("enter");
    }

    protected override void OnModel()
    {
        // A new attempt takes this screen away. The same event brings back the banner and rebuilds
        // the board.
        Listen(controller.onAssignedToLavaQuest, () => _container.Active = false);
        Listen(controller.onInteractableChange, isFree => _playAgainButton.Interactable = isFree);
        controller.GetUserImage(_userImage.Show);
        _playAgainButton.OnClick.Add(() =>
        {
            services.PlaySound(LavaQuestLounge.SOUND_BUTTON_CLICK);
            controller.AssignToLavaQuest();
        });
    }
}
