using System.Collections;

namespace Kestrune.Client.Features.Bingo;

/// <summary>The lounge of the bingo. The controller leads its parts; it leaves when the plan ends.</summary>
public sealed class BingoLounge : BaseLounge<BaseBingoController>
{
    public const string SOUND_AMBIENT = "bingo_ambient";

    protected override void OnNormalViewInjectReferencesFinish()
    {
        base.OnNormalViewInjectReferencesFinish();
        _controller.loungeListeners.Add(_controller.onTimeUp, () => _controller.ExitWhenTimeIsUp());
        _controller.baseFeature.StartRoutine(Finish());
    }

    private IEnumerator Finish()
    {
        // The popup grows first.
        yield return null;
        _controller.OnLoungeFinish();
    }
}

/// <summary>Says how long the bingo still runs. The lounge leaves by itself.</summary>
public sealed class BingoTimeView : LoungeTimerView
{
    protected override bool endsWithPlan => false;
}

/// <summary>A part of the lounge that shows how a plan and its cards stand.</summary>
public abstract class BingoLoungeModuleBase : LoungeModule<BaseBingoController>
{
    protected sealed override void OnModel()
    {
        Listen(controller.onPlanChanged, OnPlanChanged);
        OnSetModel();
    }

    protected abstract void OnSetModel();

    /// <summary>Another plan runs, or other cards were laid out.</summary>
    protected virtual void OnPlanChanged() { }

    /// <summary>Makes room at once for what takes their place.</summary>
    internal static void RemoveAll(Node container)
    {
        foreach (var child in container.Children.ToArray())
        {
            child.Detach();
            child.Destroy();
        }
    }
}
