using System.Collections;

namespace Kestrune.Client.Features.Milestone;

/// <summary>Leads the player from one tier to the next. Mist covers the road until the next tier is laid out.</summary>
public abstract partial class BaseMilestoneController
{
    private const int RELOAD_SKIN_MAX_ATTEMPTS = 2;
    private const float RELOAD_SKIN_TIMEOUT_SECONDS = 10;

    private bool _reloadSkinSucceeded;

    private bool IsTransitionInside => isLoungeOpen && GetSubView<MilestoneTransitionView>()?.isInside == true;

    /// <summary>Loads the looks of the next tier and lifts the mist, or closes the lounge if that fails.</summary>
    private IEnumerator ReloadSkinAndExitTierTransition()
    {
        using var way = Hold("the way to the next tier");
        yield return ReloadCurrentTierSkin();
        if (!_reloadSkinSucceeded)
        {
            QuillmarLogger.Error($"{GetType().Name} bundle reload failed after retries; exiting milestone feature.");
            ExitFeature();
            yield break;
        }
        SeedZeroProgressSnapshot();
        onPlanProgressChanged.Raise();
        if (GetSubView<MilestoneTransitionView>() is { } mist)
            yield return mist.TransitionToIdleOff();
    }

    /// <summary>Loads the looks of the present tier, and tries a second time if they don't come.</summary>
    private IEnumerator ReloadCurrentTierSkin()
    {
        _reloadSkinSucceeded = false;
        for (var attempt = 1; attempt <= RELOAD_SKIN_MAX_ATTEMPTS; attempt++)
        {
            var load = LoadSkin().SetTimeout(RELOAD_SKIN_TIMEOUT_SECONDS);
            yield return load;
            _reloadSkinSucceeded |= load.State == PromiseState.Resolved;
            if (isPlanSkinWorn && load.State == PromiseState.Resolved)
                break;
            QuillmarLogger.Error(
                $"{GetType().Name} {nameof(ReloadCurrentTierSkin)} attempt {attempt}/{RELOAD_SKIN_MAX_ATTEMPTS} failed: {load.Error?.Message ?? "it wears the feature's own looks"}"
            );
        }
        if (_reloadSkinSucceeded)
            GetSubView<MilestoneLounge>()?.ApplyNewSkin();
    }
}
