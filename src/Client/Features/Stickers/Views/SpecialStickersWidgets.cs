/*
 * Contains the views around the wall: the balance of picks, the daily timer, the plan's timer and
 * the closing screen. The balance and the daily timer draw themselves once in OnModel and again on
 * the events they listen to. The closing screen instead stays hidden until Show is called, and its
 * button leaves the feature.
 */
namespace Kestrune.Client.Features.Stickers;

/// <summary>Shows how many picks the player has. Without any, a button leads to a game that can bring some.</summary>
public sealed class SpecialStickersBalanceView
    : FeatureBalanceView<BaseSpecialStickersController>,
        ISpecialStickersBalanceView
{
    [FromView]
    private readonly Label _specialStickersPickersBalanceText = null!;

    [FromView]
    private readonly Node _way = null!;

    protected override Label text => _specialStickersPickersBalanceText;

    protected override long balance => controller.stickerPicksBalance;

    public Node GetView() => Node;

    protected override void OnModel()
    {
        // A plan change sets the number at once, while a change of the goods lets it run to the
        // new value.
        Listen(controller.onPlanChanged, () => UpdateBalance(animate: false));
        Listen(Bg.M.goods.onChange, () => UpdateBalance(animate: true));
        UpdateBalance(animate: false);
        // ShowWay depends on the doors, the picks and the tables, so it listens to the events of
        // all three.
        Listen(controller.onPlanChanged, ShowWay);
        Listen(controller.onTableConfigsChanged, ShowWay);
        Listen(Bg.M.goods.onChange, ShowWay);
        ShowWay();
    }

    private void ShowWay()
    {
        // Both conditions are needed: if no door can be opened but there is no table to lead to
        // either, the button stays hidden.
        _way.Active = !controller.canOpenAnyDoor && controller.FindTable() != null;
        // Reads the value set just above, so the order of these two lines matters.
        Node.Get<Animator>()!.Play(_way.Active ? "none" : "keys");
    }
}

/// <summary>Shows the time until all doors shut again.</summary>
public sealed class SpecialStickersDailyTimerView
    : LoungeModule<BaseSpecialStickersController>,
        ISpecialStickersDailyTimerView
{
    [FromView]
    private readonly Label _timerText = null!,
        _boardResetsText = null!;

    public Node GetView() => Node;

    protected override void OnModel()
    {
        services.LocaliseText(_boardResetsText, SpecialStickersLounge.TEXT_KEY_DAILY_TIMER_BOARD_RESETS);
        Listen(controller.onDailyTimerUpdate, UpdateTimerText);
        // Fills the label at once, since the event brings a text only with its next update.
        UpdateTimerText(controller.dailyRemainingSeconds);
    }

    private void UpdateTimerText(int seconds) => services.SetTimerText(_timerText, seconds);
}

/// <summary>Shows how long the special stickers' plan still runs, and tells the player when its time is up.</summary>
public sealed class SpecialStickersOutTimeView : LoungeTimerView
{
    protected override string overTitle => SpecialStickersLounge.TEXT_KEY_OUT_OF_TIME_HEADER;

    protected override string overText => SpecialStickersLounge.TEXT_KEY_OUT_OF_TIME_BODY;
}

/// <summary>Shown when all gold stickers are found: tells what they add to the album's prize.</summary>
public sealed class SpecialStickersEndPlanView
    : LoungeModule<BaseSpecialStickersController>,
        ISpecialStickersPlanCompletedView
{
    private const string ANIMATION_ENTER = "enter";

    [FromView]
    private readonly Node _container = null!;

    [FromView]
    private readonly Button _tapToContinueButton = null!;

    [FromView]
    private readonly Label _coinsValueForAlbumCompleted = null!,
        _addedToAlbumText = null!;

    /// <summary>
    /// The container's own state is the only record of this, so it can't disagree with what is on
    /// screen.
    /// </summary>
    public bool isShown => _container.Active;

    public void Show()
    {
        // The value is read at each Show and not in OnModel, so it's the one that holds when the
        // screen appears.
        _coinsValueForAlbumCompleted.Text = Currency.Long(controller.GetAlbumStickersJackpotCoinsValue());
        _container.Active = true;
        Node.Get<Animator>()!.Play(ANIMATION_ENTER);
    }

    protected override void OnModel()
    {
        services.LocaliseText(_addedToAlbumText, SpecialStickersLounge.TEXT_KEY_PLAN_END_ADDED_TO_ALBUM);
        _tapToContinueButton.OnClick.Add(controller.ExitFeatureAfterPlanCompleted);
        _container.Active = false;
    }
}
