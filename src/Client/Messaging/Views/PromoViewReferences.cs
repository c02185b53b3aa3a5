namespace Kestrune.Client.Messaging;

/// <summary>
/// The parts of a view for a message or a quest. The view was drawn without code, so the names of its nodes tell what they are
/// for: <c>nc_luck_prize_0</c>, <c>nc_button_close</c>. Parts that a view lacks are null, or an empty list.
/// </summary>
public sealed class PromoViewReferences
{
    internal const string BoosterTimer = "nc_booster_timer_";
    private const string ChosenSlot = "nc_diy_chosen_";
    private const string FeaturePrize = "nc_container_prize_";

    private readonly ViewLog _log = new();
    private readonly List<OfferViewReferences> _offers = [];
    private readonly List<TierViewReferences> _tiers = [];
    private readonly List<LuckPrizeViewReferences> _luckPrizes = [];
    private readonly List<ActionButtonViewReferences> _actionButtons = [];
    private readonly List<DiyOptionViewReferences> _diyOptions = [];
    private readonly List<Node> _diyChosenSlots = [];
    private readonly List<Button> _closeButtons = [];
    private readonly List<Node> _bigGoodsContainers = [];
    private readonly List<Node> _fullscreenContainers = [];
    private readonly List<TableViewReferences> _tables = [];
    private readonly List<NamedActionViewReferences> _namedActions = [];
    private readonly List<ViewConfig> _viewConfigs = [];

    public PromoViewReferences(Node root)
    {
        this.root = root;
        foreach (var node in Walk(root))
            Parse(node);
        diyChosenSlots = InOrder(_diyChosenSlots, ChosenSlot);
        if (_offers is [{ index: not 0 } first, ..])
            _log.Add(
                $"ERROR: there is no offer with index 0. offers must start with index 0. first index: {first.index}"
            );
    }

    public Node root { get; }

    public IReadOnlyList<OfferViewReferences> offers => _offers;

    public IReadOnlyList<TierViewReferences> tiers => _tiers;

    public IReadOnlyList<LuckPrizeViewReferences> luckPrizes => _luckPrizes;

    public IReadOnlyList<ActionButtonViewReferences> actionButtons => _actionButtons;

    public IReadOnlyList<Button> closeButtons => _closeButtons;

    /// <summary>The nodes that show a quest's greatest prize apart from its other goods.</summary>
    public IReadOnlyList<Node> bigGoodsContainers => _bigGoodsContainers;

    /// <summary>The nodes that are made as large as the game's part of the window.</summary>
    public IReadOnlyList<Node> fullscreenContainers => _fullscreenContainers;

    public IReadOnlyList<TableViewReferences> tables => _tables;

    public IReadOnlyList<NamedActionViewReferences> namedActions => _namedActions;

    public Button? mainActionButton { get; private set; }

    public Node? timerContainer { get; private set; }

    public TextField? timerTxt { get; private set; }

    /// <summary>The text that tells how often the offer can still be taken.</summary>
    public TextField? useLimitText { get; private set; }

    /// <summary>The terms of the offer, which the game hides.</summary>
    public Node? termsConditions { get; private set; }

    /// <summary>Settings for the behaviour of the whole view.</summary>
    public IReadOnlyList<ViewConfig> viewConfigs => _viewConfigs;

    /// <summary>
    /// The text that shows how long a feature's booster still runs. The name of its node ends with the id of the feature.
    /// </summary>
    public TextField? boosterTimerTxt { get; private set; }

    /// <summary>The nodes that show the prizes of features, by the feature's name.</summary>
    public Dictionary<string, Node> featurePrizes { get; } = [];

    public Node? avatarContainer { get; private set; }

    /// <summary>The view's music. All other sounds in the view are effects.</summary>
    public AudioSource? musicContainer { get; private set; }

    public LegendViewReferences? legend { get; private set; }

    /// <summary>The options for a bundle that the player puts together.</summary>
    public IReadOnlyList<DiyOptionViewReferences> diyOptions => _diyOptions;

    public IReadOnlyList<Node> diyChosenSlots { get; }

    /// <summary>The place for the goods that are part of the bundle whatever the player chooses.</summary>
    public Node? diyAnchorContainer { get; private set; }

    public Button? diyBuyButton { get; private set; }

    /// <summary>The part of the view that is shown until the player has chosen all options of the bundle.</summary>
    public Node? diyPickingState { get; private set; }

    /// <summary>The part of the view that is shown once the player has chosen all options of the bundle.</summary>
    public Node? diyCompleteState { get; private set; }

    public TextField? diyPicksRemainingText { get; private set; }

    public string GetLog() => $"{_log}";

    /// <summary>A node and all nodes below it, hidden ones included, depth first.</summary>
    internal static IEnumerable<Node> Walk(Node node) => node.Children.SelectMany(Walk).Prepend(node);

    /// <summary>Sorts nodes by the numbers at the end of their names. Those without a number come last.</summary>
    internal static IReadOnlyList<Node> InOrder(IEnumerable<Node> nodes, string start) =>
        [.. nodes.OrderBy(node => int.TryParse(node.Name[start.Length..], out var i) ? i : int.MaxValue)];

    /// <summary>Reads a numbered part from its node, and adds it to the list. Parts without a number are left out.</summary>
    /// <param name="isSorted">Whether the list is sorted by the numbers; otherwise it keeps the order of the nodes.</param>
    internal static void AddNumbered<T>(List<T> parts, Node node, ViewLog log, bool isSorted = true)
        where T : NumberedViewReferences, new()
    {
        var part = NumberedViewReferences.Read<T>(node, log);
        if (!part.isInitialized)
            return;
        var next = isSorted ? parts.FindIndex(other => other.index > part.index) : -1;
        parts.Insert(next < 0 ? parts.Count : next, part);
    }

    private void Parse(Node node)
    {
        switch (node.Name)
        {
            case var name when Begins(name, "nc_offer_") || Begins(name, "Item_"):
                AddNumbered(_offers, node, _log);
                break;
            case var name when Begins(name, "nc_container_legend_"):
                legend = new(node, _log);
                break;
            case var name when Begins(name, "nc_tier_"):
                AddNumbered(_tiers, node, _log, isSorted: false);
                break;
            case var name when Begins(name, "nc_luck_prize_"):
                AddNumbered(_luckPrizes, node, _log);
                break;
            case var name when Begins(name, "nc_container_action_"):
                AddNumbered(_actionButtons, node, _log, isSorted: false);
                break;
            case var name when Begins(name, "nc_table_"):
                AddNumbered(_tables, node, _log, isSorted: false);
                break;
            case var name when Begins(name, NamedActionViewReferences.Start):
                _namedActions.Add(new(node, _log));
                break;
            case "nc_container_timer" or "TimerContainer":
                timerContainer = _log.Take(node, timerContainer);
                break;
            case "nc_text_timer" or "TimerText":
                timerTxt = _log.Take(node, timerTxt);
                break;
            case "nc_text_use_limit":
                useLimitText = _log.Take(node, useLimitText);
                break;
            case "T&CText":
                termsConditions = _log.Take(node, termsConditions);
                break;
            case "nc_carousel":
                _viewConfigs.Add(ViewConfig.Carousel);
                break;
            case var name when Begins(name, BoosterTimer):
                boosterTimerTxt = _log.Take(node, boosterTimerTxt);
                break;
            case var name when Begins(name, FeaturePrize):
                featurePrizes[name[FeaturePrize.Length..]] = node;
                break;
            case var name when Begins(name, "nc_diy_"):
                ParseChoice(node);
                break;
            case "nc_text_diy_picks_remaining":
                diyPicksRemainingText = _log.Take(node, diyPicksRemainingText);
                break;
            case "nc_container_avatar":
                avatarContainer = _log.Take(node, avatarContainer);
                break;
            case "nc_music":
                musicContainer = _log.Take(node, musicContainer);
                break;
            case "nc_button_close" or "closeBtn":
                if (_log.Take<Button>(node, null) is { } button)
                    _closeButtons.Add(button);
                break;
            case "nc_button_main_action" or "nc_button_action_offer":
                mainActionButton = node.Get<Button>() ?? mainActionButton;
                break;
            case "nc_big_goods":
                _bigGoodsContainers.Add(node);
                break;
            case "nc_fullscreen":
                _fullscreenContainers.Add(node);
                break;
        }
    }

    private static bool Begins(string name, string start) => name.StartsWith(start, StringComparison.Ordinal);

    /// <summary>
    /// Reads a node for a bundle that the player puts together. The buttons and flying nodes of options are skipped, since each
    /// option reads its own.
    /// </summary>
    private void ParseChoice(Node node)
    {
        switch (node.Name)
        {
            case var name when Begins(name, ChosenSlot):
                _diyChosenSlots.Add(node);
                break;
            case var name when Begins(name, "nc_diy_anchor"):
                diyAnchorContainer = _log.Take(node, diyAnchorContainer);
                break;
            case "nc_diy_button_buy":
                diyBuyButton = node.Get<Button>() ?? diyBuyButton;
                break;
            case "nc_diy_state_picking":
                diyPickingState = node;
                break;
            case "nc_diy_state_complete":
                diyCompleteState = node;
                break;
            case not ("nc_diy_button" or "nc_diy_flight_move" or "nc_diy_flight_jump"):
                AddNumbered(_diyOptions, node, _log);
                break;
        }
    }
}

/// <summary>A setting for a whole view, which a node with a certain name turns on.</summary>
public enum ViewConfig
{
    /// <summary>The offers move on when one is taken. Turned on by "nc_carousel".</summary>
    Carousel = 0,
}
