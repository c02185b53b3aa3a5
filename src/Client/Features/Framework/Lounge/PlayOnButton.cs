namespace Kestrune.Client.Features.Framework;

/// <summary>
/// The button that leads from a lounge to a game that counts for the feature. It names the stake, and is hidden while there is
/// no such game.
/// </summary>
public sealed class PlayOnButton : LoungeModule<FeatureControllerBase>
{
    [FromView]
    private readonly Label _playStake = null!;

    protected override void OnModel()
    {
        var button = Node.Get<Button>()!;
        button.OnClick.Add(() => controller.LeaveFor(controller.FindTable()));
        Listen(controller.onLoungeReady, Show);
        Listen(controller.onPlanChanged, Show);
        Listen(controller.onTableConfigsChanged, Show);
        Listen(
            controller.onInteractableChange,
            isFree =>
            {
                button.Interactable = isFree;
                Show();
            }
        );
        Show();
    }

    private void Show()
    {
        var table = controller.FindTable();
        Node.Active = table != null;
        _playStake.Text = Currency.Short(table?.bet ?? 0);
    }
}
