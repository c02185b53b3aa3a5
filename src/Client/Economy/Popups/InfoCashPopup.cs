/*
 * Shows the limits, times and largest win of one table, taken from its TableModel, and below them
 * an indicator for each feature that runs there. Create hands over the model, Init notes the
 * height of the window, and OnAdded fills in the texts and then lets ShowFeatures stretch the
 * window around the indicators. That order matters, as OnAdded needs both the model and the noted
 * height.
 */
namespace Kestrune.Client.Economy;

/// <summary>Explains the rules of a table with stakes in coins.</summary>
public class InfoCashPopup : BgPopupBase
{
    [FromView]
    private readonly TextField _titleTxt = null!;

    /// <summary>What is different here from plain backgammon or, without a difference, why a game can cost more than the stake.</summary>
    [FromView]
    private readonly TextField _ruleTxt = null!;

    [FromView]
    private readonly TextField _maxWinTxt = null!;

    [FromView]
    private readonly TextField _maxWinValueTxt = null!;

    [FromView]
    private readonly TextField _maxDoubleTxt = null!;

    [FromView]
    private readonly TextField _maxDoubleValueTxt = null!;

    [FromView]
    private readonly TextField _secondsPerMoveTxt = null!;

    [FromView]
    private readonly TextField _secondsPerMoveValueTxt = null!;

    [FromView]
    private readonly TextField _globalTimerTxt = null!;

    [FromView]
    private readonly TextField _globalTimerValueTxt = null!;

    [FromView]
    private readonly TableBadge _tableBadge = null!;

    /// <summary>Introduces the list of features.</summary>
    [FromView]
    private readonly TextField _eventsTxt = null!;

    /// <summary>Lists the features for which the player can win items at the table.</summary>
    [FromView]
    private readonly Node _indicators = null!;

    [FromView]
    private readonly Template _indicator = null!;

    [FromView("window")]
    private readonly Node _window = null!;

    /// <summary>
    /// Set by Create only after the popup is instantiated, so neither the constructor nor Init
    /// should rely on it.
    /// </summary>
    private TableModel _model = null!;
    /// <summary>
    /// The window's height without the list of features, read in Init before ShowFeatures changes
    /// it.
    /// </summary>
    private float _height;

    public InfoCashPopup()
    {
        transitionIn = SCALE_FROM_CENTER;
        transitionOut = SLIDE_OUT_TO_RIGHT;
    }

    public static InfoCashPopup Create(TableModel model, Node? parent = null)
    {
        var popup = Bg.assets.templates.infoCash.Instantiate<InfoCashPopup>(parent);
        popup._model = model;
        return popup;
    }

    protected override void Init()
    {
        base.Init();
        _height = _window.Height;
    }

    protected override void OnAdded()
    {
        base.OnAdded();
        _titleTxt.SetTextMapping("infocash title", Currency.Short(_model.bet));
        // A null or empty description both fall through to the general text, which names the
        // highest double.
        if (_model.DescribeRules() is { Length: > 0 } rules)
            _ruleTxt.text = rules;
        else
            _ruleTxt.SetTextMapping("info cash why", _model.maxDoubleValue);
        _maxWinTxt.SetTextMapping(Risk.KeyAt(_model));
        _maxWinValueTxt.text = Currency.Short(Risk.MostAt(_model));
        _maxDoubleTxt.SetTextMapping("info cash max double");
        _maxDoubleValueTxt.text = $"{_model.maxDoubleValue}";
        _secondsPerMoveTxt.SetTextMapping("info cash seconds per move");
        _secondsPerMoveValueTxt.text = $"{_model.turnTime}";
        _globalTimerTxt.SetTextMapping("info cash global timer");
        _globalTimerValueTxt.text = $"{_model.globalTime}";
        _tableBadge.Node.Active = _model.hasBadge;
        _tableBadge.SetModel(_model);
        ShowFeatures();
    }

    /// <summary>
    /// Builds the indicators anew and fits the window to them.
    /// </summary>
    private void ShowFeatures()
    {
        // Whatever is left in the container would count as a feature below and add to the height.
        _indicators.DestroyChildren();
        foreach (var feature in Bg.C.GetFeaturesAt(_model))
        {
            var indicator = _indicator.Create<TableIndicatorView>(_indicators);
            indicator.Node.Name = feature.name;
            indicator.UpdateView(feature, _model);
        }
        var bringsItems = _indicators.Children.Count > 0;
        _eventsTxt.Node.Active = bringsItems;
        _eventsTxt.SetTextMapping(_model.IsShortGame() ? "info cash events short" : "info cash events");
        var rows = _indicators.Get<GridLayout>()!.Measure(_indicators.Width).Height;
        // Starts from the noted height, not the current one, so that repeated calls don't add up.
        // With a height of 600, a text of 40 and rows of 120 the window gets 760; without features
        // it stays at 600.
        _window.Height = _height + (bringsItems ? _eventsTxt.Node.Height + rows : 0);
    }
}
