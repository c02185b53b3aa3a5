namespace Kestrune.Client.Features.Leagues;

/// <summary>What the parts of the lounge tell each other, and what they show.</summary>
public abstract partial class BaseLeaguesController
{
    private static readonly SkiaSharp.SKSize BadgeSize = new(132, 132);

    private readonly Dictionary<int, Sprite> _badges = [];

    /// <summary>The lounge stands: lists are filled now. Once for each time that it opens.</summary>
    public Signal onCanvasInParentFound { get; } = new();

    public Signal onMyLeagueTabSelected { get; } = new();

    public Signal onSeasonTabSelected { get; } = new();

    /// <summary>A league's badge, as the season's skin has it or as it always is; none without a league.</summary>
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

    /// <summary>The medal of a place; none for most.</summary>
    public Sprite? GetLeaderboardPositionSprite(int position) =>
        skin?.sprites.GetValueOrDefault($"NC_LeaderboardPosition_{position}");

    /// <summary>What lies behind that medal, if the season's skin has something for it.</summary>
    public Sprite? GetMedalPositionBackgroundSprite(int position) =>
        skin?.sprites.GetValueOrDefault($"NC_MedalPositionBg_{position}");

    /// <summary>A league's name on a plate of the season's skin; none where it is only written.</summary>
    public Sprite? GetLeagueNameSprite(int rank) => skin?.sprites.GetValueOrDefault($"NC_League_name_{rank}");

    /// <summary>A league's name in the player's language.</summary>
    public abstract string GetLeagueName(int rank);

    public abstract void GetCurrentPlayerImage(Action<Sprite?> onLoaded);

    /// <summary>A competitor's picture, with none when there is none.</summary>
    public abstract void GetOpponentImage(string fbId, string avatarId, Action<Sprite?> onLoaded);

    /// <summary>Opens the lounge with one of its pages.</summary>
    /// <param name="onSeasonTab">That with the cycles.</param>
    /// <param name="collects">The player has clicked to collect what the season has won him.</param>
    public void OpenPopup(bool onSeasonTab, bool collects = false)
    {
        if (isOpening || isLoungeOpen)
            return;
        (openOnSeasonTab, collectsWhenOpen) = (onSeasonTab, collects);
        OpenPopup();
        if (!isOpening)
            openOnSeasonTab = collectsWhenOpen = false;
    }

    /// <summary>One that has come to nothing says nothing of the next.</summary>
    protected override void EndOpening()
    {
        base.EndOpening();
        if (popup == null)
            openOnSeasonTab = collectsWhenOpen = false;
    }

    /// <summary>Explains the leagues to whoever is new in them.</summary>
    public void ExplainOnce()
    {
        if (!needToShowFtue)
            return;
        baseFeature.SaveFtuePlanID(SAVE_KEY_MAIN_FTUE, activePlan!.planId);
        OpenInfo();
    }
}
