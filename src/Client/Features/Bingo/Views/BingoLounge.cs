using System.Collections;

namespace Kestrune.Client.Features.Bingo;

/// <summary>The lounge of the bingo. It closes by itself when the plan ends.</summary>
public sealed class BingoLounge : BaseLounge<BaseBingoController>
{
    public const string SOUND_AMBIENT = "bingo_ambient";

    protected override void OnNormalViewInjectReferencesFinish()
    {
        base.OnNormalViewInjectReferencesFinish();
        _controller.loungeListeners.Add(
            _controller.onTimerEndTimeToCloseFeature,
            () => _controller.CloseFeatureOnTimerEnded()
        );
        _controller.baseFeature.StartRoutine(Finish());
    }

    private IEnumerator Finish()
    {
        yield return _controller.WaitUntilShown();
        _controller.OnLoungeFinish();
    }
}

/// <summary>Shows how long the bingo still runs. At its end the lounge closes by itself.</summary>
public sealed class BingoTimeView : LoungeTimerView
{
    protected override bool endsWithPlan => false;
}

/// <summary>Base of most parts of the bingo's lounge.</summary>
public abstract class BingoLoungeModuleBase : LoungeModule<BaseBingoController>
{
    protected sealed override void OnModel()
    {
        Listen(controller.onPlanChanged, OnPlanChanged);
        OnSetModel();
    }

    protected abstract void OnSetModel();

    /// <summary>Called when the plan, its looks or the cards may have changed.</summary>
    protected virtual void OnPlanChanged() { }

    /// <summary>Destroys all children of a node, which leave its layout at once.</summary>
    internal static void RemoveAll(Node container)
    {
        foreach (var child in container.Children.ToArray())
        {
            child.Detach();
            child.Destroy();
        }
    }
}
