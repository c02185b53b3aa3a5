using SkiaSharp;

namespace Kestrune.Client.UI;

/// <summary>
/// Shows one of the game's explanations at a time. The view has a node for each, named like its <see cref="TooltipId"/>.
/// </summary>
public sealed class TooltipsView : BgViewBehaviour
{
    private static readonly Dictionary<TooltipId, string[]> Texts = new()
    {
        [TooltipId.XP_BAR_TOOLTIP] = ["ttip experience1", "ttip experience2"],
        [TooltipId.TABLE_RULES_TOOLTIP] = ["ttip table rules"],
        [TooltipId.TOURNAMENT_RULES_TOOLTIP] = ["ttip tournament rules"],
        [TooltipId.CONTEST_TOOLTIP] = ["contest title tooltip", "contest desc1 tooltip", "contest desc2 tooltip"],
        [TooltipId.BUYIN_TOOLTIP] = ["ttip entry1", "ttip entry2"],
        [TooltipId.CLICK_DOUBLE_TOOLTIP] = ["ttip odds1", "ttip odds2"],
        [TooltipId.DOUBLING_TOOLTIP] = ["help cube", "help cube answer"],
        [TooltipId.AUTO_ROLL_TOOLTIP] = ["ttip auto roll1", "ttip auto roll2"],
        [TooltipId.LEADERBOARD_TOOLTIP] = ["ttip competition1", "ttip competition2"],
        [TooltipId.PENALTY_TIMER_TOOLTIP] = ["ttip penalty hury1", "ttip penalty hury2", "ttip penalty hury3"],
        [TooltipId.DOUBLE_CUBE_TOOLTIP] = ["ttip available"],
        [TooltipId.BET_AMOUNT_TOOLTIP] = ["ttip bet"],
        [TooltipId.DRAG_CHECKER_FROM_BAR_TOOLTIP] = ["ttip drag lowest", "ttip drag"],
    };

    private readonly Dictionary<TooltipId, (Node View, SKPoint Place)> _tooltips = [];
    private Timer? _hiding;

    public static TooltipsView Create(Node parent) => Bg.assets.templates.tooltips.Instantiate<TooltipsView>(parent);

    /// <param name="id">The explanation to show. All others are hidden.</param>
    /// <param name="showDuration">The seconds until the explanation is hidden; 0 when the caller hides it.</param>
    /// <param name="worldPosition">The position in the scene; null for the place that the view gives the explanation.</param>
    public void ShowTooltip(TooltipId id, float showDuration, SKPoint? worldPosition = null)
    {
        if (!_tooltips.TryGetValue(id, out var tooltip))
        {
            QuillmarLogger.Error($"ShowTooltip Error. no view with tooltip id:{id}");
            return;
        }
        HideTooltips(except: id);
        // What has a place of its own may belong to a popup, and is shown above it.
        var layer = worldPosition == null ? Bg.V.welcomeLayer : Bg.V.effectsLayer;
        if (Node.Parent != layer)
            Node.MoveTo(layer);
        Node.MoveToBack();
        // Unlike the lobby, the game isn't mirrored for languages that are read from right to left.
        Node.Mirrors = Bg.M.text.dir == LangDir.RTL && Bg.V.currentViewState != BgViewState.Game;
        var view = tooltip.View;
        view.Mirrors = Bg.M.text.dir == LangDir.RTL;
        view.Active = true;
        if (worldPosition is { } place)
            view.WorldPosition = place;
        else
            view.Position = tooltip.Place;
        Timer.Dispose(ref _hiding);
        if (showDuration > 0)
            _hiding = new Timer(showDuration, 1, () => view.Active = false).Start();
        var keys = Texts.GetOrDefault(id, []);
        for (var i = 0; i < keys.Length; i++)
            ResolveTextField(view, i)?.SetTextMapping(keys[i], i == 0 ? TokensOf(id) : []);
        if (id == TooltipId.BET_AMOUNT_TOOLTIP)
            ResolveTextField(view, 1)?.text = GameBetAmountView.DescribeRisk();
        if (id == TooltipId.DOUBLING_TOOLTIP && Bg.M.gameCollection.tableType.IsTournament())
            ResolveTextField(view, 1)?.SetTextMapping("ttip cube points");
        else if (id == TooltipId.DOUBLING_TOOLTIP && Bg.M.game is { doubleValue: 1, initialDouble: > 2 and var first })
            ResolveTextField(view, 1)?.SetTextMapping("ttip cube first", first);
    }

    public void HideTooltips(TooltipId? except = null)
    {
        foreach (var (id, tooltip) in _tooltips)
            if (id != except)
                tooltip.View.Active = false;
    }

    public bool IsShown(TooltipId id) => _tooltips.TryGetValue(id, out var tooltip) && tooltip.View.Active;

    public static TextField? ResolveTextField(Node view, int index) => view.FindAll<TextField>().GetOrDefault(index);

    protected override void OnCreate()
    {
        foreach (var child in Node.Children)
            if (Enum.TryParse<TooltipId>(child.Name, out var id))
                _tooltips[id] = (child, child.Position);
        HideTooltips();
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        Timer.Dispose(ref _hiding);
    }

    private static object[] TokensOf(TooltipId id) =>
        id switch
        {
            TooltipId.XP_BAR_TOOLTIP => [Currency.Short(Bg.M.player.maxlevelXp - Bg.M.player.xp)],
            TooltipId.DOUBLE_CUBE_TOOLTIP => [Bg.M.lobby.minDoubleTableStake],
            _ => [],
        };
}
