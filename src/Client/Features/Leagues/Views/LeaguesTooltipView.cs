namespace Kestrune.Client.Features.Leagues;

/// <summary>
/// Tells in the lobby what has happened in the leagues, or soon will: one thing at a time, and none again that the player has closed.
/// </summary>
public sealed class LeaguesTooltipView : Component
{
    /// <summary>A word without a prize leaves what the tables give to be seen.</summary>
    private const float LowHeight = 68;
    private const float Height = 100;
    private const float HeightWithPrize = 162;

    /// <summary>From the bubble's edge to the shelf.</summary>
    private const float Gap = 6;
    private const float IconWidth = 76;
    private const float LeftOfText = 20;
    private const float RightOfText = 14;

    /// <summary>By so much the words stand higher in the low bubble.</summary>
    private const float Higher = 3;

    [FromView]
    private readonly Node _bubble = null!,
        _arrowGreen = null!,
        _arrowRed = null!,
        _texts = null!,
        _prize = null!,
        _goodsContainer = null!;

    [FromView]
    private readonly Picture _leagueIcon = null!;

    [FromView]
    private readonly Label _bannerText = null!,
        _smallText = null!,
        _positionText = null!;

    [FromView]
    private readonly Button _ctaButton = null!,
        _closeButton = null!;

    private (LeaguesTooltipState State, int Cycle) _shown;
    private (LeaguesTooltipState State, int Cycle) _dismissed;

    public Action? onCtaClicked { get; set; }

    /// <summary>Something else needs the place.</summary>
    public Func<bool>? isSuppressed { get; set; }

    private static BgLeaguesController Leagues => Bg.C.leagues;

    private static LeaguesEndCyclePopupModel? Result => Leagues.endCyclePopupModel;

    public void Refresh()
    {
        if (IsDestroyed)
            return;
        var content = (State: Leagues.ResolveTooltipState(), Cycle: GetCycle());
        if (isSuppressed?.Invoke() == true || content.State == LeaguesTooltipState.none || content == _dismissed)
        {
            Hide();
            return;
        }
        _dismissed = default;
        if (content == _shown)
            return;
        _shown = content;
        Show(content.State);
        Node.Get<Animator>()!.Play("enter");
    }

    /// <summary>Says the same in the player's new language.</summary>
    public void Translate()
    {
        if (_bubble.Active)
            Show(_shown.State);
    }

    public void Hide()
    {
        _shown = default;
        _bubble.Active = false;
    }

    /// <summary>Whether it was there, and is gone now.</summary>
    public bool TryClose()
    {
        if (!_bubble.Active)
            return false;
        OnCloseClicked();
        return true;
    }

    protected override void OnCreate()
    {
        _ctaButton.OnClick.Add(() => onCtaClicked?.Invoke());
        _closeButton.OnClick.Add(OnCloseClicked);
    }

    /// <summary>The same of another cycle is something new.</summary>
    private static int GetCycle() =>
        Leagues.GetUncollectedCycleChest()?.cycleIndex ?? (Result != null ? Leagues.currentCycleIndex : -1);

    private void OnCloseClicked()
    {
        _dismissed = _shown;
        Leagues.ClearEndCyclePopup();
        Leagues.ClearLobbyNotifications();
        Hide();
    }

    private void Show(LeaguesTooltipState state)
    {
        switch (state)
        {
            case LeaguesTooltipState.seasonStarted:
                ShowWord("leagues tooltip season started banner", "leagues tooltip season started sub");
                Leagues.MarkSeasonSeen();
                break;
            case LeaguesTooltipState.lastDayOfCycle:
                ShowWord("leagues tooltip last day big", "leagues tooltip last day small");
                break;
            case LeaguesTooltipState.lastCycleOfSeason:
                ShowWord("leagues tooltip last cycle big", "leagues tooltip last cycle small");
                break;
            case LeaguesTooltipState.promotionZone:
                ShowWord("leagues tooltip promotion zone big", "leagues tooltip promotion zone small");
                break;
            case LeaguesTooltipState.endOfSeason or LeaguesTooltipState.endOfSeasonChest:
                ShowSeason(state == LeaguesTooltipState.endOfSeasonChest);
                break;
            default:
                ShowCycle(state == LeaguesTooltipState.endOfCycleChest);
                break;
        }
    }

    private void ShowWord(string big, string small)
    {
        Lay(LowHeight, hasIcon: false, hasPrize: false);
        Write(_bannerText, big);
        Write(_smallText, small);
        _positionText.Text = "";
    }

    /// <summary>How the last cycle has ended. Without the server's word, the prize that waits knows it.</summary>
    private void ShowCycle(bool hasPrize)
    {
        Lay(hasPrize ? HeightWithPrize : Height, hasIcon: true, hasPrize);
        var chest = Leagues.GetUncollectedCycleChest();
        var outcome = Result?.promotionState ?? chest?.cyclePromotionState ?? ePromotionState.stay;
        var league = Result switch
        {
            null => Leagues.currentLeagueRank,
            { promotionState: ePromotionState.promote or ePromotionState.demote } moved => moved.nextLeagueRank,
            { } stayed => stayed.currentLeagueRank,
        };
        _arrowGreen.Active = outcome == ePromotionState.promote;
        _arrowRed.Active = outcome == ePromotionState.demote;
        Write(_bannerText, "leagues tooltip end of cycle banner");
        Write(
            _smallText,
            outcome switch
            {
                ePromotionState.promote => "leagues tooltip end of cycle promoted",
                ePromotionState.demote => "leagues tooltip end of cycle demoted",
                _ => "leagues tooltip end of cycle stay",
            },
            Leagues.GetLeagueName(league)
        );
        var place = Result?.finalPosition ?? chest?.finalPosition ?? 0;
        if (place < 1 && hasPrize)
            Write(_positionText, "leagues tooltip end of cycle new cycle");
        else
            ShowPlace("leagues tooltip end of cycle position small", place);
        ShowIcon(league);
        if (hasPrize)
            ShowPrize(chest, "leagues tooltip cta lounge");
    }

    private void ShowSeason(bool hasPrize)
    {
        Lay(hasPrize ? HeightWithPrize : Height, hasIcon: true, hasPrize);
        var league = Result?.currentLeagueRank ?? Leagues.currentLeagueRank;
        Write(_bannerText, "leagues tooltip end of season banner");
        if (hasPrize)
            Write(_smallText, "leagues tooltip end of season finished", Leagues.GetLeagueName(league));
        else
            Write(_smallText, "leagues tooltip end of season new season");
        ShowPlace("leagues tooltip end of season position small", Result?.finalPosition ?? 0);
        ShowIcon(league);
        if (hasPrize)
            ShowPrize(Leagues.GetUncollectedCycleChest(), "leagues tooltip cta collect");
    }

    private void Lay(float height, bool hasIcon, bool hasPrize)
    {
        _bubble.Active = true;
        _bubble.At(-_bubble.Width / 2, -height - Gap, _bubble.Width, height);
        _leagueIcon.Node.Active = hasIcon;
        _arrowGreen.Active = _arrowRed.Active = false;
        var (left, top) = hasIcon ? (LeftOfText + IconWidth, 0) : (LeftOfText, -Higher);
        _texts.At(left, top, _bubble.Width - left - RightOfText, Height);
        _prize.Active = hasPrize;
    }

    private void ShowPlace(string key, int place)
    {
        if (place < 1)
            _positionText.Text = "";
        else
            Write(_positionText, key, place);
    }

    private void ShowIcon(int league)
    {
        if (Leagues.GetLeagueRankSprite(league) is { } badge)
            _leagueIcon.Sprite = badge;
    }

    private void ShowPrize(LeaguesCycleModel? chest, string button)
    {
        Write(_ctaButton.Node.Descendant("label")!.Get<Label>()!, button);
        Leagues.baseFeature.PopulateGoods(_goodsContainer, chest?.jackpot ?? new(), LeaguesBaseFeature.CYCLE);
    }

    private static void Write(Label text, string key, params object?[] arguments) =>
        Leagues.baseFeature.LocaliseText(text, key, arguments);
}
