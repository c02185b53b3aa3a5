using System.Globalization;

namespace Kestrune.Client.Messaging;

/// <summary>A log of the parts that were found in a view, and of its mistakes, for those who draw views.</summary>
public sealed class ViewLog
{
    private readonly List<string> _lines = [];

    public void Add(string line) => _lines.Add(line);

    /// <summary>
    /// Returns the part that was found earlier, or else the one on this node. A second part is logged as an error, and so is a
    /// node of another type.
    /// </summary>
    public T? Take<T>(Node node, T? present)
        where T : class
    {
        var found = node as T ?? node.Get<T>();
        if (found == null)
            Add($"ERROR: Expected type of {typeof(T).Name} in {node.Name}");
        else if (present != null)
            Add($"ERROR: Found another {typeof(T).Name} in {node.Name}");
        return present ?? found;
    }

    public override string ToString() => string.Concat(_lines.Select(line => line + Environment.NewLine));
}

/// <summary>A part that a view can have several times, such as an offer. The name of its node ends with a number.</summary>
public abstract class NumberedViewReferences
{
    protected const string Goods = "nc_container_goods_";
    private const int NoNumber = -1;

    public Node container { get; private set; } = null!;

    public int index { get; private set; } = NoNumber;

    public bool isInitialized => index != NoNumber;

    /// <summary>How the name of the part's node begins, before the number.</summary>
    protected abstract string bgRootName { get; }

    /// <summary>
    /// How the name of the part's node begins in older views, which count from 1; empty when they have no such part.
    /// </summary>
    protected virtual string rsRootName => "";

    /// <summary>The node that shows the part's goods; null when it has none.</summary>
    public Node? containerGoods { get; private set; }

    /// <summary>How the part's goods look, for example "coins_OneSize".</summary>
    public string goodsContainerType { get; private set; } = "";

    /// <summary>Reads a part from its node. If the node's name has no number, the part stays empty.</summary>
    public static T Read<T>(Node node, ViewLog log)
        where T : NumberedViewReferences, new()
    {
        var part = new T { container = node };
        if (TryNumber(node.Name, part.bgRootName, out var number))
            part.index = number;
        else if (part.rsRootName != "" && TryNumber(node.Name, part.rsRootName, out number))
            part.index = number - 1;
        else
        {
            log.Add($"ERROR: No number was found in {node.Name}");
            return part;
        }
        foreach (var found in PromoViewReferences.Walk(node))
        {
            log.Add($"Found transfrom in {node.Name}: {found.Name}");
            part.ParseView(found, log);
        }
        part.OnParsed();
        return part;
    }

    /// <summary>Called for each node of the part, to take those whose names say what they are for.</summary>
    protected abstract void ParseView(Node node, ViewLog log);

    /// <summary>Completes the part after all its nodes were read. Does nothing unless it is overridden.</summary>
    protected virtual void OnParsed() { }

    /// <summary>Uses a node to show the part's goods, if the node's name says so.</summary>
    protected void TryParseGoodsContainer(Node node, ViewLog log)
    {
        if (node.Name.StartsWith(Goods, StringComparison.Ordinal))
            TakeGoodsContainer(node, node.Name[Goods.Length..], log);
    }

    protected void TakeGoodsContainer(Node node, string type, ViewLog log)
    {
        goodsContainerType = type;
        containerGoods = log.Take(node, containerGoods);
    }

    private static bool TryNumber(string name, string rootName, out int number) =>
        int.TryParse(
            name.Replace(rootName, "", StringComparison.Ordinal),
            NumberStyles.Integer,
            CultureInfo.InvariantCulture,
            out number
        );
}

/// <summary>The card of an offer, with its button, goods, prices and badges.</summary>
public sealed class OfferViewReferences : NumberedViewReferences
{
    /// <summary>How the name of the node for goods begins in older views.</summary>
    private const string Placeholder = "GV_Placeholder";

    private bool _isOpen = true;

    /// <summary>Whether the offer can be taken now.</summary>
    public bool isOpen
    {
        get => _isOpen;
        set
        {
            _isOpen = value;
            buttonAction?.Interactable = value;
        }
    }

    public Button? buttonAction { get; private set; }

    public TextField? textPrize { get; private set; }

    public TextField? textPrizeLong { get; private set; }

    public TextField? textCrossedCoins { get; private set; }

    public TextField? textPrice { get; private set; }

    public TextField? textCrossedPrice { get; private set; }

    public TextField? textPercentage { get; private set; }

    public TextField? textDiscount { get; private set; }

    /// <summary>The text that the view has before the number of the discount.</summary>
    public string discountWords { get; private set; } = "";

    public Node? containerWheel { get; private set; }

    /// <summary>The badge for an offer that brings stamps.</summary>
    public Node? containerStamper { get; private set; }

    /// <summary>The badge for an offer that turns off adverts.</summary>
    public Node? containerNoAds { get; private set; }

    /// <summary>Nodes that are hidden in the game, such as those that only help to draw the view.</summary>
    public List<Node> drafts { get; } = [];

    public Node? containerPopular { get; private set; }

    public Node? containerBest { get; private set; }

    public Node? containerMoreCoinsBadge { get; private set; }

    protected override string bgRootName => "nc_offer_";

    protected override string rsRootName => "Item_";

    protected override void ParseView(Node node, ViewLog log)
    {
        switch (node.Name.Trim())
        {
            case "nc_button_action_offer" or "Button":
                buttonAction = log.Take(node, buttonAction);
                break;
            case "nc_text_prize" or "CoinsText":
                textPrize = log.Take(node, textPrize);
                break;
            case "nc_text_prize_long":
                textPrizeLong = log.Take(node, textPrizeLong);
                break;
            case "nc_text_coins_crossed":
                textCrossedCoins = log.Take(node, textCrossedCoins);
                break;
            case "nc_text_price" or "CostText":
                textPrice = log.Take(node, textPrice);
                break;
            case "nc_text_crossed":
                textCrossedPrice = log.Take(node, textCrossedPrice);
                break;
            case "nc_text_percent" or "BonusText":
                textPercentage = log.Take(node, textPercentage);
                break;
            case "nc_text_discount":
                textDiscount = log.Take(node, textDiscount);
                discountWords = textDiscount?.text ?? "";
                break;
            case "BCIndicator":
                containerStamper = log.Take(node, containerStamper);
                break;
            case "nc_noAds":
                containerNoAds = log.Take(node, containerNoAds);
                break;
            case "T&CText_BC":
                drafts.Add(node);
                break;
            case var name when name.EndsWith("_DummyGV", StringComparison.Ordinal):
                drafts.Add(node);
                break;
            case "nc_container_wheel" or "MGAPIndicator":
                containerWheel = log.Take(node, containerWheel);
                break;
            case "nc_container_popular":
                containerPopular = log.Take(node, containerPopular);
                break;
            case "nc_container_best":
                containerBest = log.Take(node, containerBest);
                break;
            case "nc_container_more_coins_badge":
                containerMoreCoinsBadge = log.Take(node, containerMoreCoinsBadge);
                break;
            case var name when name.StartsWith(Placeholder, StringComparison.Ordinal):
                TakeGoodsContainer(node, "OneSize", log);
                break;
            default:
                TryParseGoodsContainer(node, log);
                break;
        }
    }
}

/// <summary>A prize, and the button that collects it.</summary>
public sealed class ActionButtonViewReferences : NumberedViewReferences
{
    public Button? buttonAction { get; private set; }

    public TextField? textPrize { get; private set; }

    public TextField? textPrizeLong { get; private set; }

    protected override string bgRootName => "nc_container_action_";

    protected override string rsRootName => "container_action_";

    protected override void ParseView(Node node, ViewLog log)
    {
        switch (node.Name.Trim())
        {
            case "nc_button_action":
                buttonAction = log.Take(node, buttonAction);
                break;
            case "nc_text_prize":
                textPrize = log.Take(node, textPrize);
                break;
            case "nc_text_prize_long":
                textPrizeLong = log.Take(node, textPrizeLong);
                break;
            default:
                TryParseGoodsContainer(node, log);
                break;
        }
    }
}

/// <summary>A step in the view of a plan or quest, with its button, goods and texts.</summary>
public class StepViewReferences : NumberedViewReferences
{
    public Button? buttonAction { get; protected set; }

    public TextField? stepHeader { get; private set; }

    public TextField? textPrize { get; private set; }

    public TextField? textPrizeLong { get; private set; }

    public TextField? textPrice { get; private set; }

    public TextField? textProgressPercent { get; private set; }

    protected override string bgRootName => "nc_step_";

    protected override void ParseView(Node node, ViewLog log)
    {
        switch (node.Name.Trim())
        {
            case "nc_header_step":
                stepHeader = log.Take(node, stepHeader);
                break;
            case "nc_text_prize":
                textPrize = log.Take(node, textPrize);
                break;
            case "nc_text_prize_long":
                textPrizeLong = log.Take(node, textPrizeLong);
                break;
            case "nc_text_price":
                textPrice = log.Take(node, textPrice);
                break;
            case "nc_progress_text_percent":
                textProgressPercent = log.Take(node, textProgressPercent);
                break;
            case "nc_button_action_step":
                buttonAction = log.Take(node, buttonAction);
                break;
            default:
                TryParseGoodsContainer(node, log);
                break;
        }
    }
}

/// <summary>A prize of a game of luck, or a step of a quest. Its button is the first one in it, whatever its name is.</summary>
public sealed class LuckPrizeViewReferences : StepViewReferences
{
    protected override string bgRootName => "nc_luck_prize_";

    protected override void OnParsed() => buttonAction = container.Find<Button>();
}

/// <summary>A row of steps in the view of a plan, and the button that buys the whole row.</summary>
public sealed class TierViewReferences : NumberedViewReferences
{
    private readonly List<StepViewReferences> _steps = [];

    public IReadOnlyList<StepViewReferences> steps => _steps;

    public Button? tierButtonAction { get; private set; }

    public TextField? tierActionButtonText { get; private set; }

    protected override string bgRootName => "nc_tier_";

    protected override void ParseView(Node node, ViewLog log)
    {
        if (node.Name.StartsWith("nc_step_", StringComparison.Ordinal))
            PromoViewReferences.AddNumbered(_steps, node, log);
        else if (node.Name == "nc_button_tier_action")
            tierButtonAction = log.Take(node, tierButtonAction);
        else if (node.Name == "nc_text_tier_action")
            tierActionButtonText = log.Take(node, tierActionButtonText);
        if (_steps is [{ index: not 0 } first, ..])
            log.Add($"ERROR: there is no step with index 0. steps must start with index 0. first index: {first.index}");
    }
}

/// <summary>A place for a table that the player can open from the view, and what the view says there about the table.</summary>
public sealed class TableViewReferences : NumberedViewReferences
{
    public Button? buttonOpen { get; private set; }

    public TextField? textBet { get; private set; }

    public TextField? textMulti { get; private set; }

    public TextField? textTurntime { get; private set; }

    public Node? containerMulti { get; private set; }

    public Node? containerTurntime { get; private set; }

    public Node? containerFeatures { get; private set; }

    public Node? containerModes { get; private set; }

    protected override string bgRootName => "nc_table_";

    protected override void ParseView(Node node, ViewLog log)
    {
        switch (node.Name.Trim())
        {
            case "nc_button_open":
                buttonOpen = log.Take(node, buttonOpen);
                break;
            case "nc_bet_text":
                textBet = log.Take(node, textBet);
                break;
            case "nc_text_multi":
                textMulti = log.Take(node, textMulti);
                break;
            case "nc_text_turntime":
                textTurntime = log.Take(node, textTurntime);
                break;
            case "nc_container_multi":
                containerMulti = log.Take(node, containerMulti);
                break;
            case "nc_container_turntime":
                containerTurntime = log.Take(node, containerTurntime);
                break;
            case "nc_container_features":
                containerFeatures = log.Take(node, containerFeatures);
                break;
            case "nc_container_modes":
                containerModes = log.Take(node, containerModes);
                break;
        }
    }
}

/// <summary>A button for an action that its node names.</summary>
public sealed class NamedActionViewReferences
{
    internal const string Start = "nc_container_button_action_";

    public NamedActionViewReferences(Node node, ViewLog log)
    {
        (container, action) = (node, node.Name[Start.Length..]);
        foreach (var found in PromoViewReferences.Walk(node))
        {
            if (found.Name.StartsWith("nc_", StringComparison.Ordinal))
                log.Add($"Found transfrom in {node.Name}: {found.Name}");
            if (found.Name.StartsWith(Start, StringComparison.Ordinal))
                btn = log.Take(found, btn);
        }
    }

    public Node container { get; }

    public string action { get; }

    public Button? btn { get; }
}

/// <summary>A row of a legend: a kind of prize, with its picture.</summary>
public sealed class LegendItemViewReferences : NumberedViewReferences
{
    public Node? itemTemplate { get; private set; }

    public Picture? itemImage { get; private set; }

    public Sprite? itemSprite => itemImage?.Sprite;

    protected override string bgRootName => "nc_legend_item_container_";

    protected override void ParseView(Node node, ViewLog log)
    {
        if (node.Name == "nc_legend_item_prefab")
            itemTemplate = node;
        else if (node.Name == "nc_legend_item_image")
            itemImage = node.Get<Picture>();
        else
            TryParseGoodsContainer(node, log);
    }
}

/// <summary>The part of a view that shows everything that can be won.</summary>
public sealed class LegendViewReferences
{
    private const string Start = "nc_container_legend_";
    private const string Goods = "nc_container_goods_";

    private readonly List<LegendItemViewReferences> _items = [];

    public LegendViewReferences(Node node, ViewLog log)
    {
        legendType = node.Name[Start.Length..];
        foreach (var found in PromoViewReferences.Walk(node))
            if (found.Name.StartsWith(Goods, StringComparison.Ordinal))
                (goodsType, goodsContainer) = (found.Name[Goods.Length..], log.Take(found, goodsContainer));
            else if (found.Name.StartsWith("nc_legend_item_", StringComparison.Ordinal))
                PromoViewReferences.AddNumbered(_items, found, log, isSorted: false);
    }

    public IReadOnlyList<LegendItemViewReferences> items => _items;

    public string legendType { get; }

    public string goodsType { get; } = "";

    public Node? goodsContainer { get; }
}

/// <summary>An option for a bundle that the player puts together.</summary>
public sealed class DiyOptionViewReferences : NumberedViewReferences
{
    private readonly List<Node> _goodsContainers = [];

    /// <summary>The picture that is shown while the option is chosen.</summary>
    public Node? selectedSprite { get; private set; }

    public Node? unselectedSprite { get; private set; }

    public Button? tapButton { get; private set; }

    /// <summary>The node that carries the option's goods to a slot or back.</summary>
    public Node? flightMove { get; private set; }

    public Node? flightJump { get; private set; }

    /// <summary>The nodes that can show the option's goods. Only the first one is used.</summary>
    public IReadOnlyList<Node> goodsContainers { get; private set; } = [];

    protected override string bgRootName => "nc_diy_";

    /// <summary>Puts the places for goods in order, and takes the button of the whole option if it has no other.</summary>
    protected override void OnParsed()
    {
        goodsContainers = PromoViewReferences.InOrder(_goodsContainers, Goods);
        tapButton ??= container.Get<Button>();
        if (tapButton == null)
            QuillmarLogger.Error(
                $"[DIY] Option tile {container.Name} has no tapButton — taps will not register. "
                    + "Tech art must add nc_diy_button OR a Button component on the tile root."
            );
    }

    protected override void ParseView(Node node, ViewLog log)
    {
        switch (node.Name.Trim())
        {
            case "nc_container_selected_sprite":
                selectedSprite = log.Take(node, selectedSprite);
                break;
            case "nc_container_unselected_sprite":
                unselectedSprite = log.Take(node, unselectedSprite);
                break;
            case "nc_diy_button":
                tapButton = log.Take(node, tapButton);
                break;
            case "nc_diy_flight_move":
                flightMove = log.Take(node, flightMove);
                break;
            case "nc_diy_flight_jump":
                flightJump = log.Take(node, flightJump);
                break;
            case var name when name.StartsWith(Goods, StringComparison.Ordinal):
                _goodsContainers.Add(node);
                break;
        }
    }
}
