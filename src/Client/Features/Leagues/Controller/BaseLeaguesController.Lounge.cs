namespace Kestrune.Client.Features.Leagues;

/// <summary>The signals between the lounge's parts, and the pictures and names that they show.</summary>
public abstract partial class BaseLeaguesController
{
    private static readonly SkiaSharp.SKSize BadgeSize = new(132, 132);

    private readonly Dictionary<int, Sprite> _badges = [];

    /// <summary>Raised when the lounge has opened, and its lists can be filled.</summary>
    public Signal onCanvasInParentFound { get; } = new();

    public Signal onMyLeagueTabSelected { get; } = new();

    public Signal onSeasonTabSelected { get; } = new();

    /// <summary>The badge of a league, from the season's skin or the usual one; null without a league.</summary>
    public Sprite? GetLeagueRankSprite(int rank)
    {
        if (rank < MIN_LEAGUE_RANK)
            return null;
        if (skin?.sprites.GetValueOrDefault($"NC_League_rank_{rank}") is { } own)
            return own;
        if (!_badges.TryGetValue(rank, out var badge))
            _badges[rank] = badge = new PaintedSprite(new EmblemPainter { Rank = rank }, BadgeSize);
        return badge;
    }

    /// <summary>The medal for a place; null when the season's skin has none, as for most places.</summary>
    public Sprite? GetLeaderboardPositionSprite(int position) =>
        skin?.sprites.GetValueOrDefault($"NC_LeaderboardPosition_{position}");

    /// <summary>The picture behind the medal for a place; null when the season's skin has none.</summary>
    public Sprite? GetMedalPositionBackgroundSprite(int position) =>
        skin?.sprites.GetValueOrDefault($"NC_MedalPositionBg_{position}");

    /// <summary>
    /// The picture of a league's name; null when the season's skin has none, so that the name is written instead.
    /// </summary>
    public Sprite? GetLeagueNameSprite(int rank) => skin?.sprites.GetValueOrDefault($"NC_League_name_{rank}");

    /// <summary>The name of a league in the player's language.</summary>
    public abstract string GetLeagueName(int rank);

    public abstract void GetCurrentPlayerImage(Action<Sprite?> onLoaded);

    /// <summary>Loads a competitor's picture; the callback gets null when there is none.</summary>
    public abstract void GetOpponentImage(string fbId, string avatarId, Action<Sprite?> onLoaded);

    /// <summary>Opens the lounge on one of its pages.</summary>
    /// <param name="onSeasonTab">Whether to open the page of the season, and not that of the player's league.</param>
    /// <param name="collects">Whether to collect the prize of the present cycle.</param>
    public void OpenPopup(bool onSeasonTab, bool collects = false)
    {
        if (isOpening || isLoungeOpen)
            return;
        (openOnSeasonTab, collectsWhenOpen) = (onSeasonTab, collects);
        OpenPopup();
        if (!isOpening)
            openOnSeasonTab = collectsWhenOpen = false;
    }

    /// <summary>Forgets the wanted page when the lounge couldn't be opened.</summary>
    protected override void EndOpening()
    {
        base.EndOpening();
        if (popup == null)
            openOnSeasonTab = collectsWhenOpen = false;
    }

    /// <summary>Explains the leagues, unless the player has seen the explanation often enough or in this season.</summary>
    public void ExplainOnce()
    {
        if (!needToShowFtue)
            return;
        baseFeature.SaveFtuePlanID(SAVE_KEY_MAIN_FTUE, activePlan!.planId);
        OpenInfo();
    }
}
