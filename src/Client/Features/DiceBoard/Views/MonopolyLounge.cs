using System.Collections;

namespace Kestrune.Client.Features.DiceBoard;

/// <summary>The lounge of the dice board. It tells the controller when it has opened.</summary>
public sealed class MonopolyLounge : BaseLounge<BaseMonopolyController>
{
    protected override void OnNormalViewInjectReferencesFinish()
    {
        base.OnNormalViewInjectReferencesFinish();
        _controller.baseFeature.StartRoutine(Finish());
    }

    private IEnumerator Finish()
    {
        yield return _controller.WaitUntilShown();
        _controller.ReportEvent(QuillmarMonopolyEvents.EnterMonopoly);
        _controller.OnLoungeFinish();
    }
}

/// <summary>The landscape behind the boss, which can be a different one in each tier.</summary>
public sealed class MonopolyExternalBackgroundView : LoungeModule<BaseMonopolyController>
{
    private const float ChangeTime = 0.6f;

    private Template? _shown;

    protected override void OnModel()
    {
        Listen(controller.onPlanChanged, UpdateView);
        UpdateView();
    }

    /// <summary>Shows the landscape of the present tier.</summary>
    private void UpdateView()
    {
        if (controller.GetBackgroundTemplate() is not { } background || background == _shown)
            return;
        var before = Node.Children.ToArray();
        var next = background.Create(Node);
        if (_shown != null)
            next.Tween().Fade(1, ChangeTime, from: 0).OnDone(() => Array.ForEach(before, view => view.Destroy()));
        _shown = background;
    }
}

/// <summary>The button that explains the board.</summary>
public sealed class MonopolyInfoButton : LoungeModule<BaseMonopolyController>
{
    protected override void OnModel() => Node.Find<Button>()!.OnClick.Add(controller.OpenInfo);
}
