using System.Collections;

namespace Kestrune.Client.Features.Bingo;

/// <summary>Greets a player who enters a plan for the first time, and shows how many balls they get for it.</summary>
public sealed class BingoFtueView : BingoLoungeModuleBase, ILoungeGuide
{
    private const float _afterCollectClickBeforeCloseDuration = 0.3f;

    [FromView]
    private readonly Node _container = null!;

    [FromView]
    private readonly Button _collectButton = null!;

    [FromView]
    private readonly Label _amountText = null!;

    /// <summary>Takes the first balls, as a click on the button does.</summary>
    public bool TryGoOn()
    {
        if (!_container.Active)
            return false;
        _collectButton.Click();
        return true;
    }

    public void GiveWay() => _container.Active = false;

    protected override void OnSetModel()
    {
        _container.Active = false;
        _collectButton.OnClick.Add(OnCollectClick);
        // Also after new progress, which may say that the server hasn't heard of the introduction's end.
        Listen(controller.onLoungeReady, TryCreateFtue);
    }

    private void TryCreateFtue()
    {
        if (!controller.hasNewPlanFtue || _container.Active)
            return;
        _container.Active = true;
        _collectButton.Interactable = true;
        _amountText.Text = $"+{controller.ftueAwardedBingoItems}";
        Node.Get<Animator>()!.Play("enter");
    }

    private void OnCollectClick()
    {
        _collectButton.Interactable = false;
        services.StartRoutine(End());
    }

    private IEnumerator End()
    {
        yield return Wait.Seconds(_afterCollectClickBeforeCloseDuration);
        controller.EndFtue();
        _container.Active = false;
    }
}

/// <summary>A hand that points at the button that draws balls.</summary>
public sealed class BingoFtueHand : BingoLoungeModuleBase, IFtueHand
{
    [FromView]
    private readonly Node _container = null!;

    public void Enable()
    {
        _container.Active = true;
        Node.Get<Animator>()!.Play("point");
    }

    public void Disable() => _container.Active = false;

    protected override void OnSetModel() => Listen(controller.onMainFtueClose, Enable);
}

/// <summary>Explains a booster, a kind of tile or the bar for repeated numbers when the player first meets it.</summary>
public sealed class BingoBoosterFTUEView : BingoLoungeModuleBase
{
    [FromView]
    private readonly Node _container = null!,
        _ftueContainers = null!;

    private Action _lower = () => { };

    protected override void OnSetModel()
    {
        Listen(controller.onLoungeLoadingFinish, TryShowFtue);
        Listen(controller.onDrawBallFinished, TryShowFtue);
        Listen(controller.onNewTierReached, TryShowFtue);
        foreach (var step in _ftueContainers.Children)
            step.Find<Button>(includeInactive: true)!.OnClick.Add(() => OnRead(step.Name));
        DisableAll();
    }

    /// <returns>False when there is no explanation of this name.</returns>
    public bool EnableFtueContainer(string name)
    {
        if (_ftueContainers.Child(name) is not { } step)
            return false;
        // Another explanation may still be open when the lounge is laid out anew.
        DisableAll();
        _container.Active = step.Active = true;
        var explained =
            name == BaseBingoController.FTUE_NAME_DUPLICATION
                ? controller.GetDuplicationBar()
                : controller.GetBoosterButton(name)?.Node;
        // The explained button can be clicked, which has to close the explanation as well.
        if (explained != null)
            _lower = explained.PullUIForFtueAndRegisterBtnAction(explained.Find<Button>(), () => CloseFtue(name));
        return true;
    }

    private void TryShowFtue()
    {
        if (controller.hasNewPlanFtue || controller.isWaitingToCollect)
            return;
        if (controller.GetBoosterFtue() is { Length: > 0 } name)
            EnableFtueContainer(name);
    }

    /// <summary>Called when the player has read an explanation. A booster that the player doesn't have yet is then offered.</summary>
    private void OnRead(string name)
    {
        CloseFtue(name);
        if (controller.GetBoosterCount(name) < 1)
            controller.SetBoosterSelection(name);
    }

    private void CloseFtue(string name)
    {
        controller.SetLocalFTUEState(BaseBingoController.FTUE_BOOSTER + name, true);
        DisableAll();
    }

    private void DisableAll()
    {
        _lower();
        _container.Active = false;
        foreach (var step in _ftueContainers.Children)
            step.Active = false;
    }
}
