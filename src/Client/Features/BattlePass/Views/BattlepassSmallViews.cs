namespace Kestrune.Client.Features.BattlePass;

/// <summary>
/// The button that closes the battle pass. It can't be used while the lounge is busy, so that the player misses no show.
/// </summary>
public sealed class BattlepassCloseButtonView : BattlepassLoungeModuleBase
{
    protected override void OnSetModel()
    {
        Listen(controller.onInteractableChange, SetUsable);
        SetUsable(controller.isInteractable);
    }

    private void SetUsable(bool value) => Node.Get<Button>()!.Interactable = value;
}

/// <summary>The button that explains the pass.</summary>
public sealed class BattlepassInfoButton : BattlepassLoungeModuleBase
{
    protected override void OnSetModel() => Node.Get<Button>()!.OnClick.Add(() => controller.OpenInfo());
}

/// <summary>Shows how long the pass still runs.</summary>
public sealed class BattlepassTimerViewHandler : BattlepassLoungeModuleBase
{
    [FromView]
    private readonly Label _timerTxt = null!;

    protected override void OnSetModel()
    {
        Listen(
            controller.onTimeChange,
            type =>
            {
                if (type == planType)
                    UpdateTimerText();
            }
        );
        UpdateTimerText();
    }

    private void UpdateTimerText() => services.ShowTimeLeft(_timerTxt, plan?.activeRemainingSeconds ?? 0);
}
