using System.Collections;

namespace Kestrune.Client.Features.DiceBoard;

/// <summary>
/// Shows the introduction to a player who hasn't finished it in this plan. If the skin has none, the first rolls are given
/// without it.
/// </summary>
public sealed class MonopolyFtueInitializer : LoungeModule<BaseMonopolyController>
{
    private Node? _ftue;

    protected override void OnModel() => Listen(controller.onLoungeReady, TryCreateFtue);

    private void TryCreateFtue()
    {
        if (!controller.hasNewPlanFtue || _ftue is { IsDestroyed: false })
            return;
        _ftue = controller.GetMainFTUETemplate()?.Create(Node);
        if (_ftue?.Find<MonopolyFtueView>(includeInactive: true) is { } view)
        {
            view.SetModel(controller);
            return;
        }
        _ftue?.Destroy();
        controller.GetRollButtonView()?.SetFtueHand(true);
        controller.EndFtue();
    }
}

/// <summary>The introduction to the board, which ends when the player takes the first rolls.</summary>
public sealed class MonopolyFtueView : Component, ILoungeGuide
{
    private const float _afterCollectClickBeforeCloseDuration = 0.2f;

    [FromView]
    private readonly Button _collectButton = null!;

    [FromView]
    private readonly Label _amountText = null!;

    private BaseMonopolyController _controller = null!;

    public void SetModel(BaseMonopolyController model)
    {
        _controller = model;
        _amountText.Text = $"+{model.ftueAwardedDice}";
        _collectButton.OnClick.Add(() =>
        {
            _collectButton.Interactable = false;
            model.baseFeature.PlaySound("monopoly_button_collect");
            model.baseFeature.StartRoutine(End());
        });
    }

    /// <summary>Takes the first rolls, as a click on the button does.</summary>
    public bool TryGoOn()
    {
        _collectButton.Click();
        return true;
    }

    public void GiveWay() => Node.Destroy();

    private IEnumerator End()
    {
        yield return Wait.Seconds(_afterCollectClickBeforeCloseDuration);
        _controller.EndFtue();
        Node.Destroy();
    }
}
