namespace Kestrune.Client.Lobby;

/// <summary>Leads to the leagues. It wears the badge of the player's league, and says above it what has happened there.</summary>
public class FooterButton_Leagues : FooterButton
{
    private LeaguesTooltipView? _tooltip;
    private Sprite _defaultIcon = null!;

    public override int minLevel => Bg.M.lobby.leaguesMinLevel;

    /// <summary>What the first steps show.</summary>
    public Node FtueHighlightTarget => button.Node;

    protected override string labelKey =>
        Leagues.isBetweenCycles ? "leagues footer next cycle" : "leagues footer button txt";

    protected override FeatureControllerBase controller => Leagues;

    /// <summary>After the season's end, only to collect what it has won.</summary>
    protected override bool isRunning => Leagues.isActive || (Leagues.isPlanActive && Leagues.hasUnclaimedRewards);

    protected override int remainingSeconds =>
        Leagues.isBetweenCycles ? Leagues.betweenCyclesRemainingSeconds : Leagues.cycleRemainingSeconds;

    protected override int indicatorCount => Leagues.hasUnclaimedRewards ? 1 : 0;

    protected override string picturePath => "";

    private static BgLeaguesController Leagues => Bg.C.leagues;

    /// <summary>Call it when something has come or gone that the word must not lie over.</summary>
    public void RefreshTooltip() => _tooltip?.Refresh();

    /// <summary>Whether it had something to say, and is quiet now.</summary>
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
            // Behind a season that has ended there may be nothing to see, but it is told how it has ended.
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
