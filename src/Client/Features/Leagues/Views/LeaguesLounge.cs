using System.Collections;

namespace Kestrune.Client.Features.Leagues;

/// <summary>The popup with the leagues. It closes at once, without an animation.</summary>
public sealed class LeaguesPopup : BgFeaturePopupBase
{
    public LeaguesPopup() => transitionOut = NO_TRANSITION;
}

/// <summary>The lounge of the leagues. Its lists are filled as soon as the lounge is open.</summary>
public sealed class LeaguesLounge : BaseLounge<BaseLeaguesController>
{
    public const string SOUND_AMBIENT = "Leagues_ambient";

    /// <summary>The seconds in which the player can look at the lounge before it is explained, or a prize is collected.</summary>
    private const float BeforeExplanation = 0.8f;

    protected override void OnNormalViewInjectReferencesFinish() => _controller.baseFeature.StartRoutine(Enter());

    private IEnumerator Enter()
    {
        yield return _controller.WaitUntilShown();
        _controller.onCanvasInParentFound.Raise();
        yield return Wait.Seconds(BeforeExplanation);
        if (_controller.collectsWhenOpen)
        {
            _controller.collectsWhenOpen = false;
            // The player may have been quicker, and have collected the prize already.
            _controller.TrySendCollectCycleRewardMessage(_controller.currentCycleIndex);
            yield break;
        }
        yield return Wait.Until(() => _controller.GetSubView<LeaguesCycleWonView>() is not { isOn: true });
        _controller.ExplainOnce();
    }
}

/// <summary>Shows the badge and the name of the player's league.</summary>
public sealed class LeaguesLeagueRankView : LoungeModule<BaseLeaguesController>
{
    [FromView]
    private readonly Picture _leagueRankImage = null!,
        _leagueNameImage = null!;

    [FromView]
    private readonly Label _leagueNameText = null!;

    protected override void OnModel()
    {
        Listen(controller.onPlanProgressChanged, Show);
        Show();
    }

    private void Show()
    {
        if (controller.GetLeagueRankSprite(controller.currentLeagueRank) is not { } badge)
            return;
        _leagueRankImage.Sprite = badge;
        _leagueNameText.Text = controller.GetLeagueName(controller.currentLeagueRank);
        var plate = controller.GetLeagueNameSprite(controller.currentLeagueRank);
        (_leagueNameImage.Node.Active, _leagueNameText.Node.Active) = (plate != null, plate == null);
        _leagueNameImage.Sprite = plate;
    }
}

/// <summary>Shows that the season is over, when no prize waits to be collected.</summary>
public sealed class LeaguesOutOfTimeView : LoungeModule<BaseLeaguesController>
{
    [FromView]
    private readonly Node _container = null!;

    [FromView]
    private readonly Label _headerText = null!,
        _bodyText = null!;

    [FromView]
    private readonly Button _closeBtn = null!;

    protected override void OnModel()
    {
        services.LocaliseText(_headerText, "Leagues out of time header");
        services.LocaliseText(_bodyText, "Leagues out of time body");
        _closeBtn.OnClick.Add(controller.ExitFeature);
        _container.Active = controller is { remainingSeconds: <= 1, hasUnclaimedRewards: false };
    }
}
