using System.Collections;

namespace Kestrune.Client.Features.Picker;

/// <summary>
/// Base of the notices for a player without pickers, who can leave the lounge to win some in games, or stay. Not shown where
/// the host itself tells the player how to get pickers.
/// </summary>
public abstract class PickerHammerNotice : LoungeModule<PickerControllerBase>
{
    [FromView]
    private readonly Node _container = null!;

    [FromView]
    private readonly Button _exitButton = null!;

    [FromView]
    private readonly Button _closeBtn = null!;

    protected override void OnModel()
    {
        _exitButton.OnClick.Add(controller.ExitFeature);
        _closeBtn.OnClick.Add(Hide);
        Hide();
    }

    protected virtual void Show()
    {
        services.PlaySound("out of hammers");
        _container.Active = !controller.TellWaysOn();
        if (!_container.Active)
            return;
        Node.Get<Animator>()!.Play("enter");
    }

    protected void Hide() => _container.Active = false;
}

/// <summary>The notice for a player who has no pickers left, with a button for an offer if there is one.</summary>
public sealed class PickerInsufficientPicksView : PickerHammerNotice
{
    private const float UpdateDelay = 2;

    [FromView]
    private readonly Button _buyButton = null!;

    /// <summary>The <see cref="PickerControllerBase.boxClicks"/> with which the lounge has opened.</summary>
    private int _firstClicks;

    protected override void OnModel()
    {
        base.OnModel();
        _firstClicks = controller.boxClicks;
        Listen(controller.onInsufficientPickers, UpdateView);
        Listen(controller.onLoungeReady, () => services.StartRoutine(UpdateLater()));
        Listen(controller.onPicksAmountChanged, HideWhenOver);
        _buyButton.OnClick.Add(Buy);
    }

    protected override void Show()
    {
        base.Show();
        var isOffered = controller.ValidatePurchasePickersButton;
        _buyButton.Node.Active = isOffered;
        services.Report(QuillmarPickerEvents.PickerShowInsufficient, ("hasCampaign", isOffered ? "true" : "false"));
    }

    private bool IsOver => controller.canOpenBoxes || controller.progress?.hasPrizeWaiting == true;

    private IEnumerator UpdateLater()
    {
        var clicks = controller.boxClicks;
        yield return Wait.Seconds(UpdateDelay);
        // The last picker may have opened a box with more of them.
        yield return Wait.Until(() => controller.isInteractable);
        // Whoever comes from a game has just done what the notice advises.
        var isBack = controller.hasOpenedByItself && clicks == _firstClicks;
        // A click on a box tells the player itself when no pickers are left.
        if (controller.boxClicks == clicks && !isBack)
            UpdateView();
    }

    private void UpdateView()
    {
        if (IsOver)
            Hide();
        else
            Show();
    }

    private void HideWhenOver()
    {
        if (IsOver)
            Hide();
    }

    private void Buy()
    {
        services.Report(QuillmarPickerEvents.PickerPressedInsufficient);
        Hide();
        controller.OpenPurchasePickersView();
    }
}

/// <summary>The notice for a player without pickers, with an empty bar, and without an offer.</summary>
public sealed class PickerEmptyBarView : PickerHammerNotice
{
    protected override void OnModel()
    {
        base.OnModel();
        Listen(controller.onLoungeReady, Hide);
        Listen(controller.onEmptyBar, Show);
    }
}

/// <summary>Asks a player who could still open boxes whether to leave the lounge.</summary>
public sealed class PickerAreYouSure : LoungeModule<PickerControllerBase>
{
    [FromView]
    private readonly Node _container = null!;

    [FromView]
    private readonly Label _header = null!;

    [FromView]
    private readonly Button _yesButton = null!;

    [FromView]
    private readonly Button _noButton = null!;

    protected override void OnModel()
    {
        _yesButton.OnClick.Add(() =>
        {
            services.Report(QuillmarPickerEvents.PickerQuitAnyway);
            controller.ExitFeature();
        });
        _noButton.OnClick.Add(() =>
        {
            services.Report(QuillmarPickerEvents.PickerKeepSmashing);
            _container.Active = false;
        });
        Listen(controller.onClosePrompt, Toggle);
    }

    /// <summary>Shows the question whether to leave the lounge, or hides it if it is shown already.</summary>
    private void Toggle()
    {
        _container.Active = !_container.Active;
        if (!_container.Active)
            return;
        services.Report(QuillmarPickerEvents.PickerAreYouSure);
        services.LocaliseText(_header, "picker are you sure header", controller.usablePicksAmount);
    }
}

/// <summary>The bar that games fill, and that brings pickers when it is full.</summary>
public sealed class PickerItemProgressBar : LoungeModule<PickerControllerBase>
{
    protected override void OnModel()
    {
        Listen(controller.onPlanChanged, UpdateView);
        UpdateView();
    }

    private void UpdateView()
    {
        var (collected, all) = (controller.itemsCollected, controller.itemsThreshold);
        var bar = Node.Get<ProgressBar>()!;
        bar.value = all < 1 ? 0 : (float)collected / all;
        bar.SetText($"{collected}/{all}");
    }
}
