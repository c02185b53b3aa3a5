namespace Kestrune.Client.Features.Leagues;

/// <summary>
/// Tells in the lobby what has happened in the leagues, or soon will: one thing at a time, and none again that the player has closed.
/// </summary>
public sealed class LeaguesTooltipView : Component
{
    /// <summary>Left of the words, and right of them where the cross is.</summary>
    private const float Margins = 18 + 34;

    private const float Height = 36;
    private const float MostWidth = 740;

    /// <summary>Above its own place.</summary>
    private const float Rise = 32;

    /// <summary>How far from the middle of the window it may reach: on the right stands the hourly bonus.</summary>
    private const float MostLeft = 490;
    private const float MostRight = 350;

    private const float Stay = 8;

    [FromView]
    private readonly Node _bubble = null!,
        _words = null!,
        _cta = null!,
        _goodsContainer = null!,
        _arrowGreen = null!,
        _arrowRed = null!;

    [FromView]
    private readonly Picture _leagueIcon = null!;

    [FromView]
    private readonly Panel _line = null!;

    [FromView]
    private readonly Label _bannerText = null!,
        _smallText = null!,
        _positionText = null!,
        _newCycleText = null!,
        _ctaText = null!;

    [FromView]
    private readonly Button _ctaButton = null!,
        _closeButton = null!;

    private (LeaguesTooltipState State, int Cycle) _shown;
    private (LeaguesTooltipState State, int Cycle) _dismissed;

    /// <summary>It has been said, and is said again when the player comes back.</summary>
    private (LeaguesTooltipState State, int Cycle) _said;

    private bool _isWaiting;

    public Action? onCtaClicked { get; set; }

    /// <summary>Something else needs the place.</summary>
    public Func<bool>? isSuppressed { get; set; }

    /// <summary>Gives a league's badge where that isn't the season's.</summary>
    public Func<int, Sprite?>? rankSpriteResolver { get; set; }

    private static BgLeaguesController Leagues => Bg.C.leagues;

    private static LeaguesEndCyclePopupModel? Result => Leagues.endCyclePopupModel;

    public void Refresh()
    {
        if (IsDestroyed)
            return;
        var content = (State: Leagues.ResolveTooltipState(), Cycle: GetCycle());
        if (
            isSuppressed?.Invoke() == true
            || content.State == LeaguesTooltipState.none
            || content == _dismissed
            || content == _said
        )
        {
            Hide();
            return;
        }
        _dismissed = default;
        if (content == _shown)
            return;
        // Below a popup it would have gone before anybody has read it.
        if (Bg.C.popups.activePopup != null)
        {
            WaitForPopups();
            return;
        }
        _shown = content;
        Show(content.State);
        Node.Get<Animator>()!.Play("enter");
        Timer.Delay(Stay, Rest, () => IsDestroyed || _shown != content);
    }

    /// <summary>The player has come back to the lobby.</summary>
    public void Wake()
    {
        _said = default;
        Refresh();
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

    private void WaitForPopups()
    {
        if (_isWaiting)
            return;
        _isWaiting = true;
        FrameHooks.WaitWhile(
            () => !IsDestroyed && Bg.C.popups.activePopup != null,
            () =>
            {
                _isWaiting = false;
                Refresh();
            }
        );
    }

    private void Rest()
    {
        _said = _shown;
        _shown = default;
        Node.Get<Animator>()!.Play("leave");
        Scene.After(
            0.16,
            () =>
            {
                if (!IsDestroyed && _shown == default)
                    _bubble.Active = false;
            }
        );
    }

    private void OnCloseClicked()
    {
        _dismissed = _shown;
        Leagues.ClearEndCyclePopup();
        Leagues.ClearLobbyNotifications();
        Hide();
    }

    private void Show(LeaguesTooltipState state)
    {
        _bubble.Active = true;
        _cta.Active = _goodsContainer.Active = _leagueIcon.Node.Active = false;
        _arrowGreen.Active = state == LeaguesTooltipState.endOfCyclePromote;
        _arrowRed.Active = state == LeaguesTooltipState.endOfCycleDemote;
        _positionText.Text = _newCycleText.Text = "";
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
        Lay();
    }

    private void ShowWord(string big, string small)
    {
        Write(_bannerText, big);
        Write(_smallText, small);
    }

    /// <summary>How the last cycle has ended. Without the server's word, the prize that waits knows it.</summary>
    private void ShowCycle(bool hasPrize)
    {
        var chest = Leagues.GetUncollectedCycleChest();
        var outcome = Result?.promotionState ?? chest?.cyclePromotionState ?? ePromotionState.stay;
        var league = Result switch
        {
            null => Leagues.currentLeagueRank,
            { promotionState: ePromotionState.promote or ePromotionState.demote } moved => moved.nextLeagueRank,
            { } stayed => stayed.currentLeagueRank,
        };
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
        ShowPlace("leagues tooltip end of cycle position small", Result?.finalPosition ?? chest?.finalPosition ?? 0);
        ShowLeague(league);
        if (!hasPrize)
            return;
        Write(_newCycleText, "leagues tooltip end of cycle new cycle");
        ShowPrize(chest, "leagues tooltip cta lounge");
    }

    private void ShowSeason(bool hasPrize)
    {
        var league = Result?.currentLeagueRank ?? Leagues.currentLeagueRank;
        Write(_bannerText, "leagues tooltip end of season banner");
        if (hasPrize)
            Write(_smallText, "leagues tooltip end of season finished", Leagues.GetLeagueName(league));
        else
            Write(_smallText, "leagues tooltip end of season new season");
        ShowPlace("leagues tooltip end of season position small", Result?.finalPosition ?? 0);
        ShowLeague(league);
        if (hasPrize)
            ShowPrize(Leagues.GetUncollectedCycleChest(), "leagues tooltip cta collect");
    }

    /// <summary>As wide as its words, and aside from what stands at the edges. Its tip stays above the emblem.</summary>
    private void Lay()
    {
        foreach (var label in new[] { _positionText, _bannerText, _smallText, _newCycleText })
            label.Node.Active = label.Text != "";
        var words = _words.Get<StackLayout>()!.Measure(float.PositiveInfinity).Width;
        var width = Math.Min(MostWidth, words + Margins);
        var middle = (Node.WorldPosition.X - Scene.Size.Width / 2) / Node.WorldScale;
        var (before, after) = (MostLeft + middle, MostRight - middle);
        if (_bubble.IsMirrored)
            (before, after) = (after, before);
        var left = Math.Clamp(-width / 2, -before, after - width);
        _bubble.At(left, -Rise, width, Height);
        _words.At((width - words) / 2, 0, words, Height);
        var room = width - Margins;
        _words.Scale = words > room ? new SkiaSharp.SKPoint(room / words, room / words) : new SkiaSharp.SKPoint(1, 1);
        _bubble.Pivot = new SkiaSharp.SKPoint(-left / width, 1);
        _bubble.At(left, -Rise, width, Height);
        _line.Painter = (BubblePainter)_line.Painter! with { Tip = -left / width };
    }

    private void ShowLeague(int rank)
    {
        var badge = rankSpriteResolver != null ? rankSpriteResolver(rank) : Leagues.GetLeagueRankSprite(rank);
        if (badge == null)
            return;
        _leagueIcon.Sprite = badge;
        _leagueIcon.Node.Active = true;
    }

    /// <summary>With a place to tell, the words needn't say what is over.</summary>
    private void ShowPlace(string key, int place)
    {
        if (place < 1)
            return;
        Write(_positionText, key, place);
        _bannerText.Text = "";
    }

    private void ShowPrize(LeaguesCycleModel? chest, string button)
    {
        _cta.Active = _goodsContainer.Active = true;
        Write(_ctaText, button);
        Leagues.baseFeature.PopulateGoods(_goodsContainer, chest?.jackpot ?? new(), LeaguesBaseFeature.CYCLE);
    }

    private static void Write(Label text, string key, params object?[] arguments) =>
        Leagues.baseFeature.LocaliseText(text, key, arguments);
}
