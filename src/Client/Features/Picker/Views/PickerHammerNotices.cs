using System.Collections;

namespace Kestrune.Client.Features.Picker;

/// <summary>
/// Base of what is said when there are no pickers: games bring new ones. The player may also stay and look around. The view is a
/// <c>hammer-notice</c>.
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

/// <summary>The last picker is spent. New ones may be on offer.</summary>
public sealed class PickerInsufficientPicksView : PickerHammerNotice
{
    private const float UpdateDelay = 2;

    [FromView]
    private readonly Button _buyButton = null!;

    protected override void OnModel()
    {
        base.OnModel();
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
        yield return Wait.Seconds(UpdateDelay);
        // The last one may just have opened a box, in which there may be more.
        yield return Wait.Until(() => controller.isInteractable);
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

/// <summary>Neither pickers nor any part of the next ones: the player has tried to open a box all the same.</summary>
public sealed class PickerEmptyBarView : PickerHammerNotice
{
    protected override void OnModel()
    {
        base.OnModel();
        Listen(controller.onLoungeReady, Hide);
        Listen(controller.onEmptyBar, Show);
    }
}

/// <summary>The player is about to leave, and could open more boxes.</summary>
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

    /// <summary>The key that has asked takes the question back, too.</summary>
    private void Toggle()
    {
        _container.Active = !_container.Active;
        if (!_container.Active)
            return;
        services.Report(QuillmarPickerEvents.PickerAreYouSure);
        services.LocaliseText(_header, "picker are you sure header", controller.currentPicksAmount);
    }
}

/// <summary>How far the bar has come that games fill, and that brings pickers.</summary>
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
