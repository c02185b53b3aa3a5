using System.Collections;

namespace Kestrune.Client.Features.DiceBoard;

/// <summary>The lounge of the dice board. The controller leads its parts.</summary>
public sealed class MonopolyLounge : BaseLounge<BaseMonopolyController>
{
    protected override void OnNormalViewInjectReferencesFinish()
    {
        base.OnNormalViewInjectReferencesFinish();
        _controller.baseFeature.StartRoutine(Finish());
    }

    private IEnumerator Finish()
    {
        // The popup grows first.
        yield return null;
        _controller.ReportEvent(QuillmarMonopolyEvents.EnterMonopoly);
        _controller.OnLoungeFinish();
    }
}

/// <summary>The view behind the boss, which each tier has of its own.</summary>
public sealed class MonopolyExternalBackgroundView : LoungeModule<BaseMonopolyController>
{
    private Template? _shown;

    protected override void OnModel()
    {
        Listen(controller.onPlanChanged, UpdateView);
        UpdateView();
    }

    private void UpdateView()
    {
        if (controller.GetBackgroundTemplate() is not { } background || background == _shown)
            return;
        _shown = background;
        Node.DestroyChildren();
        background.Create(Node);
    }
}

/// <summary>Explains the board.</summary>
public sealed class MonopolyInfoButton : LoungeModule<BaseMonopolyController>
{
    protected override void OnModel() => Node.Find<Button>()!.OnClick.Add(controller.OpenInfo);
}
