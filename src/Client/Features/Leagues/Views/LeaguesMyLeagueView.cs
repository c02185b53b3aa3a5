using System.Collections;

namespace Kestrune.Client.Features.Leagues;

/// <summary>
/// Shows the player's group: the first three on a podium, the others in a list. While an edge of the list cuts off or hides the
/// player's row, a copy of the row stays at that edge.
/// </summary>
public sealed class LeaguesMyLeagueView : LoungeModule<BaseLeaguesController>
{
    /// <summary>The seconds between the entrances of two rows.</summary>
    private const float _competitorSpawnDelay = 0.05f;
    private const double StepDelay = 0.09;
    private const double StickyEnter = 0.22;
    private const double StickyExit = 0.16;

    /// <summary>The distance over which the copy of the player's row slides out of sight, together with its glow.</summary>
    private const float StickyWay = 84;

    /// <summary>
    /// Where the podium's steps for the first three places stand: the left edge, and the distance from the podium's top.
    /// </summary>
    private static readonly (float X, float Y)[] Steps = [(162, 19), (14, 61), (310, 85)];

    [FromView]
    private readonly Node _leaderboard = null!,
        _podium = null!,
        _stickyTop = null!,
        _stickyBottom = null!;

    [FromView]
    private readonly ScrollView _scrollView = null!;

    private Routine? _populateRoutine;

    /// <summary>The player's row in the list; null when there is none, as for a player on the podium.</summary>
    private Node? _playerRow;
    private bool _stickyTopVisible;
    private bool _stickyBottomVisible;

    protected override void OnModel()
    {
        Listen(controller.onCanvasInParentFound, PopulateCompetitors);
        Listen(controller.onPlanProgressChanged, PopulateCompetitors);
        Listen(controller.onMyLeagueTabSelected, PopulateCompetitors);
        Listen(controller.onPlanChanged, () => _leaderboard.Active = !controller.isBetweenCycles);
        _scrollView.OnScroll.Add(_ => UpdateSticky());
        _leaderboard.Active = !controller.isBetweenCycles;
    }

    private void PopulateCompetitors()
    {
        if (_populateRoutine != null)
            services.StopRoutine(_populateRoutine);
        Clear();
        _leaderboard.Active = !controller.isBetweenCycles;
        if (!controller.isBetweenCycles && controller.skin != null)
            _populateRoutine = services.StartRoutine(Populate());
    }

    private void Clear()
    {
        _podium.DestroyChildren();
        _scrollView.Content.DestroyChildren();
        _stickyTop.DestroyChildren();
        _stickyBottom.DestroyChildren();
        (_playerRow, _stickyTopVisible, _stickyBottomVisible) = (null, false, false);
        _scrollView.Offset = 0;
    }

    private IEnumerator Populate()
    {
        var competitors = controller.leagueCompetitors;
        if (Node.IsActiveInTree && competitors.Count > 0)
            services.PlaySound("podium");
        foreach (var competitor in competitors.Where(LeaguesCompetitorView.HasMedal).Reverse())
            AddStep(competitor);
        AddLine(competitors.LastOrDefault(LeaguesCompetitorView.HasMedal));
        LeaguesCompetitorModel? player = null;
        _scrollView.PlayerScrolls = false;
        foreach (var competitor in competitors.Where(other => !LeaguesCompetitorView.HasMedal(other)))
        {
            var row = Create("NC_LeaguesCompetitorView", competitor, _scrollView.Content);
            row.PlayEntrance();
            if (controller.IsCompetitorIsPlayer(competitor.currentPosition))
                (player, _playerRow) = (competitor, row.Node);
            AddLine(competitor);
            yield return Wait.Seconds(_competitorSpawnDelay);
        }
        _scrollView.PlayerScrolls = true;
        _populateRoutine = null;
        if (player == null)
            yield break;
        foreach (var (place, way) in new[] { (_stickyTop, -StickyWay), (_stickyBottom, StickyWay) })
            Create("NC_LeaguesCompetitorView", player, place).Node.Offset = new(0, way);
        UpdateSticky();
    }

    private void AddStep(LeaguesCompetitorModel competitor)
    {
        var place = competitor.currentPosition;
        var step = Create("NC_LeaguesPodiumView", competitor, _podium);
        var (x, y) = Steps[place - 1];
        step.Node.At(x, y, step.Node.Width, step.Node.Height);
        step.PlayRise((Steps.Length - place) * StepDelay);
    }

    private LeaguesCompetitorView Create(string template, LeaguesCompetitorModel competitor, Node parent)
    {
        var view = controller.skin!.viewTemplates[template].Create<LeaguesCompetitorView>(parent);
        view.SetupCompetitor(competitor, controller);
        return view;
    }

    /// <summary>
    /// Adds the line for promotion or demotion, if it belongs below the given competitor. The line for promotion heads the list
    /// when only players on the podium rise.
    /// </summary>
    private void AddLine(LeaguesCompetitorModel? above)
    {
        if (above == null)
            return;
        var (place, count) = (above.currentPosition, controller.leagueCompetitors.Count);
        var (rise, fall) = (controller.promotionLinePosition, controller.demotionLinePosition);
        var isInList = !LeaguesCompetitorView.HasMedal(above);
        var line =
            rise >= 1 && (isInList ? place == rise : rise <= place) || rise > count && place == count
                ? "NC_LeaguesPromotionLineView"
            : fall >= 1 && place == fall && count >= fall && controller.isDemotionPossible
                ? "NC_LeaguesDemotionLineView"
            : "";
        if (controller.skin!.viewTemplates.TryGetValue(line, out var template))
            template.Create(_scrollView.Content);
    }

    private void UpdateSticky()
    {
        if (_populateRoutine != null || _playerRow is not { IsDestroyed: false } row)
            return;
        var (view, own) = (_scrollView.Node.WorldBounds, row.WorldBounds);
        Stick(_stickyTop, ref _stickyTopVisible, own.Top < view.Top, -StickyWay);
        Stick(_stickyBottom, ref _stickyBottomVisible, own.Bottom > view.Bottom, StickyWay);
    }

    private static void Stick(Node place, ref bool isVisible, bool isWanted, float way)
    {
        if (isVisible == isWanted || place.Children is not [var row, ..])
            return;
        isVisible = isWanted;
        row.Tween().Kill();
        row.Tween()
            .Number(
                row.Offset.Y,
                isWanted ? 0 : way,
                isWanted ? StickyEnter : StickyExit,
                y => row.Offset = new(0, (float)y),
                Ease.OutCubic
            );
    }
}
