namespace Kestrune.Client.Features.Framework;

/// <summary>Shows the time until the plan ends, and by default tells the player when it has ended.</summary>
public class LoungeTimerView : LoungeModule<FeatureControllerBase>
{
    [FromView]
    private readonly Label _timerText = null!;

    protected virtual string overTitle => "feature time up title";

    protected virtual string overText => "feature time up text";

    /// <summary>Whether this view tells the player at the plan's end that time is up, and then closes the lounge.</summary>
    protected virtual bool endsWithPlan => true;

    protected override void OnModel()
    {
        Listen(controller.onPlanTimerUpdate, Show);
        Listen(controller.onTimerEndTimeToCloseFeature, OnTimeUp);
        Show(controller.remainingSeconds);
    }

    private void Show(int seconds) => services.ShowTimeLeft(_timerText, seconds);

    private void OnTimeUp()
    {
        if (endsWithPlan)
            controller
                .GetSubView<IErrorDialog>()
                ?.ShowDialog(Bg.M.text.GetText(overTitle), Bg.M.text.GetText(overText), controller.ExitFeature);
    }
}

/// <summary>A lounge's info button and close button. They can't be pressed while the lounge accepts no input.</summary>
public sealed class LoungeButtonsView : LoungeModule<FeatureControllerBase>
{
    [FromView]
    private readonly Button _infoButton = null!;

    [FromView]
    private readonly Button _closeButton = null!;

    protected override void OnModel()
    {
        _infoButton.Node.Active = controller.hasInfo;
        _infoButton.OnClick.Add(controller.OpenInfo);
        Listen(controller.onInteractableChange, SetUsable);
        SetUsable(controller.isInteractable);
    }

    private void SetUsable(bool value) => _infoButton.Interactable = _closeButton.Interactable = value;
}

/// <summary>Makes its node as large as the part of the window that the client fills.</summary>
public sealed class FeatureFullScreenRectTransform : BgViewBehaviour
{
    protected override void OnAdded()
    {
        base.OnAdded();
        listeners.Add(() => Bg.V.onViewPortChange, value => Bg.V.onViewPortChange = value, Resize);
        Resize();
    }

    private void Resize() => Node.Size = Bg.V.viewport.Size;
}
