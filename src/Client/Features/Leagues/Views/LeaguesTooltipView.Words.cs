using SkiaSharp;

namespace Kestrune.Client.Features.Leagues;

/// <summary>The texts of the leagues' tooltip, and its width.</summary>
public sealed partial class LeaguesTooltipView
{
    private const float Height = 36;
    private const float MostWidth = 740;

    /// <summary>The width of the margins left and right of the text, both together.</summary>
    private const float Margins = 52;

    /// <summary>The distance from the bubble's top down to the tooltip's own node.</summary>
    private const float Rise = 32;

    /// <summary>
    /// How far the tooltip may reach to the left of the window's middle, or to the right on a page that is read from right to left.
    /// </summary>
    private const float MostLeft = 490;

    /// <summary>
    /// How far the tooltip may reach from the window's middle towards the hourly bonus, which it would otherwise cover.
    /// </summary>
    private const float MostRight = 350;

    private void Show(LeaguesTooltipState state)
    {
        _bubble.Active = true;
        _cta.Active = _goodsContainer.Active = _leagueIcon.Node.Active = false;
        _arrowGreen.Active = state == LeaguesTooltipState.endOfCyclePromote;
        _arrowRed.Active = state == LeaguesTooltipState.endOfCycleDemote;
        _positionText.Text = _smallText.Text = _newCycleText.Text = "";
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

    /// <summary>
    /// Tells how the last cycle has ended. Without a message of the server, only the prize of a cycle waits, and that can be an
    /// earlier one: the player may have changed the league since.
    /// </summary>
    private void ShowCycle(bool hasPrize)
    {
        var chest = Leagues.GetUncollectedCycleChest();
        Write(_bannerText, "leagues tooltip end of cycle banner");
        if (Result is { } result)
            ShowMove(result);
        ShowPlace("leagues tooltip end of cycle position small", Result?.finalPosition ?? chest?.finalPosition ?? 0);
        if (!hasPrize)
            return;
        Write(_newCycleText, "leagues tooltip end of cycle new cycle");
        ShowPrize(chest, "leagues tooltip cta lounge");
    }

    /// <summary>Tells in which league the player goes on.</summary>
    private void ShowMove(LeaguesEndCyclePopupModel result)
    {
        var (text, league) = result.promotionState switch
        {
            ePromotionState.promote => ("leagues tooltip end of cycle promoted", result.nextLeagueRank),
            ePromotionState.demote => ("leagues tooltip end of cycle demoted", result.nextLeagueRank),
            _ => ("leagues tooltip end of cycle stay", result.currentLeagueRank),
        };
        Write(_smallText, text, Leagues.GetLeagueName(league));
        ShowLeague(league);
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

    private void ShowLeague(int rank)
    {
        var badge = rankSpriteResolver != null ? rankSpriteResolver(rank) : Leagues.GetLeagueRankSprite(rank);
        if (badge == null)
            return;
        _leagueIcon.Sprite = badge;
        _leagueIcon.Node.Active = true;
    }

    /// <summary>Writes the player's place, if there was one, instead of the headline.</summary>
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

    /// <summary>
    /// Makes the tooltip as wide as its text, and keeps it off the edges. Its tip stays above the leagues' button.
    /// </summary>
    private void Lay()
    {
        foreach (var label in new[] { _positionText, _bannerText, _smallText, _newCycleText })
            label.Node.Active = label.Text != "";
        var words = _words.Get<StackLayout>()!.Measure(float.PositiveInfinity).Width;
        var width = Math.Min(MostWidth, words + Margins);
        var middle = (Node.WorldPosition.X - Scene.Size.Width / 2) / Node.WorldScale;
        if (_bubble.IsMirrored)
            middle = -middle;
        var (before, after) = (MostLeft + middle, MostRight - middle);
        var left = Math.Clamp(-width / 2, -before, after - width);
        _words.At((width - words) / 2, 0, words, Height);
        var room = width - Margins;
        _words.Scale = words > room ? new SKPoint(room / words, room / words) : new SKPoint(1, 1);
        _bubble.Pivot = new SKPoint(-left / width, 1);
        _bubble.At(left, -Rise, width, Height);
        _line.Painter = (BubblePainter)_line.Painter! with { Tip = -left / width };
    }
}
