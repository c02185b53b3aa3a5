namespace Kestrune.Client.Lobby;

/// <summary>
/// The button that leads to the leagues. It shows the badge of the player's league, and above it a bubble with news
/// from there.
/// </summary>
public class FooterButton_Leagues : FooterButton
{
    private LeaguesTooltipView? _tooltip;
    private Sprite _defaultIcon = null!;

    public override int minLevel => Bg.M.lobby.leaguesMinLevel;

    /// <summary>The node to which the introduction to the leagues points.</summary>
    public Node FtueHighlightTarget => button.Node;

    protected override string labelKey =>
        Leagues.isBetweenCycles ? "leagues footer next cycle" : "leagues footer button txt";

    protected override FeatureControllerBase controller => Leagues;

    /// <summary>Whether the leagues can be visited; after a season's end only by players with prizes to collect.</summary>
    protected override bool isRunning => Leagues.isActive || (Leagues.isPlanActive && Leagues.hasUnclaimedRewards);

    protected override int remainingSeconds =>
        Leagues.isBetweenCycles ? Leagues.betweenCyclesRemainingSeconds : Leagues.cycleRemainingSeconds;

    protected override int indicatorCount => Leagues.hasUnclaimedRewards ? 1 : 0;

    protected override bool hasCount => false;

    protected override string picturePath => "";

    private static BgLeaguesController Leagues => Bg.C.leagues;

    /// <summary>
    /// Updates the bubble above the button; to be called when something that it must not cover has appeared or gone.
    /// </summary>
    public void RefreshTooltip() => _tooltip?.Refresh();

    /// <summary>Closes the bubble above the button, and says whether there was one.</summary>
    public bool TryCloseTooltip() => _tooltip?.TryClose() == true;

    protected override void OnClick() => Open(onSeasonTab: false);

    protected override void Init()
    {
        base.Init();
        _defaultIcon = Bg.assets.content.Sprite("leagues-points")!;
    }

    protected override void OnAdded()
    {
        base.OnAdded();
        listeners.Add(Leagues.onPlanChanged, ShowLeague);
        listeners.Add(Leagues.onPlanProgressChanged, UpdateView);
        listeners.Add(Leagues.onPlanProgressChanged, ShowLeague);
        ShowLeague();
        _tooltip ??= new SceneObjectRef("leagues/tooltip").Instantiate<LeaguesTooltipView>(Node.Child("bubblePlace")!);
        _tooltip.onCtaClicked = () =>
            Open(onSeasonTab: true, collects: Leagues.ResolveTooltipState() == LeaguesTooltipState.endOfSeasonChest);
        _tooltip.rankSpriteResolver = rank => Leagues.GetLeagueRankSprite(rank) ?? _defaultIcon;
        _tooltip.isSuppressed = () =>
            // After a season's end the leagues may be closed, but the bubble still tells how the season has ended.
            !(isOpen || Leagues.endCyclePopupModel != null)
            || Node.FindAbove<LobbyView>()?.leaguesFtue.Node.Active == true
            || Leagues.isLoungeOpen
            || Leagues.openPopup
            || Bg.C.tooltipBase.isShown;
        listeners.Add(Leagues.onTooltipStateChanged, _tooltip.Refresh);
        listeners.Add(Bg.C.tooltipBase.onChanged, _tooltip.Refresh);
        listeners.Add<BgLang>(Bg.M.text, nameof(Bg.M.text.onLanguageUpdate), _ => _tooltip.Translate());
        listeners.Add(Leagues.onLoungeClosed, () => FrameHooks.OnEnterFrame(RefreshTooltip));
        _tooltip.Wake();
    }

    private void Open(bool onSeasonTab, bool collects = false)
    {
        _tooltip?.Hide();
        Leagues.OpenPopup(onSeasonTab, collects);
    }

    private void ShowLeague() =>
        button.picture =
            isOpen && !Leagues.isBetweenCycles && Leagues.GetLeagueRankSprite(Leagues.currentLeagueRank) is { } badge
                ? badge
                : _defaultIcon;
}
