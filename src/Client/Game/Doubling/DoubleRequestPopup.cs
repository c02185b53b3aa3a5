/*
 * Holds the two popups that ask for an answer to a double; their base class runs the clock, fills
 * in the stakes and wires the decline and accept buttons. DoubleRequestPopup adds a third answer,
 * the redouble, and decides in OnAdded whether it can be used. In cash games it may also explain
 * that button in a tooltip, with a saved counter for each kind of explanation limiting how often
 * it appears.
 */
namespace Kestrune.Client.Game;

/// <summary>Asks the player about a double, which may be declined, accepted, or accepted and raised.</summary>
public class DoubleRequestPopup : DoubleRequestPopupBase
{
    private const int MostShowings = 2;
    private const float TooltipTime = 5;
    private const float TooltipMargin = 26;
    private const double AfterButtons = 0.45;
    private const double EnterTime = 0.26;
    private const double FadeTime = 0.16;

    [FromView]
    private readonly Node _tooltip = null!;

    [FromView]
    private readonly Node _tooltipWords = null!;

    [FromView]
    private readonly TextField _tooltipTitleTxt = null!;

    [FromView]
    private readonly TextField _tooltipTxt1 = null!;

    [FromView]
    private readonly TextField _tooltipTxt2 = null!;

    public static DoubleRequestPopup Create(Node? parent = null) =>
        Bg.assets.templates.doubleRequest.Instantiate<DoubleRequestPopup>(parent);

    protected override string GetTitleTextMapping() => "double offered";

    protected override string GetResignButtonTextMapping() => "doublerequestpopup resign button";

    protected override string GetAcceptButtonTextMapping() => "doublerequestpopup accept button";

    protected override void OnAdded()
    {
        base.OnAdded();
        var redouble = view.redoubleButton;
        // The base OnAdded hides this button, so it has to be switched on after that call.
        redouble.Node.Active = true;
        redouble.SetTextMapping("doublerequestpopup redouble button");
        Answer(redouble, Bg.C.doubler.SendAcceptAndDoubleRequest);
        _tooltip.Active = false;
        redouble.Interactable = CanRedouble();
        ExplainRedouble(redouble.Interactable);
    }

    protected override void OnRemoved()
    {
        base.OnRemoved();
        _tooltip.Active = false;
    }

    private static bool IsTableTooSmall => IsCash && game.gameBet < Bg.M.lobby.minRedoubleTableStake;

    /// <summary>
    /// In a cash game the limit is the possible loss, in a match whether more can still be won. The
    /// cube must be below its maximum in both.
    /// </summary>
    private static bool CanRedouble() =>
        !IsTableTooSmall
        && game.doubleValue < game.maxDoubleValue
        && (IsCash ? game.MaxLossNotReached() : game.CanWinMore());

    /// <summary>
    /// The table's stake is tested first, because CanRedouble is false for that reason too and the
    /// player would otherwise read the wrong explanation. Matches get no tooltip.
    /// </summary>
    private void ExplainRedouble(bool canRedouble)
    {
        if (!IsCash)
            return;
        var texts = Bg.M.text;
        if (IsTableTooSmall)
        {
            // Ask only when the tooltip will really be shown, since a true result uses up one of
            // its showings. The numbers 1, 2 and 3 keep separate counters.
            if (DoubleTooltipNeeded(1))
                AddToolTip(texts.GetText("available from the", Currency.Short(Bg.M.lobby.minRedoubleTableStake)), "");
        }
        else if (canRedouble)
        {
            if (DoubleTooltipNeeded(2))
                AddToolTip("", "");
        }
        else if (DoubleTooltipNeeded(3))
        {
            AddToolTip(
                texts.GetText("players balance is insufficient"),
                texts.GetText("or max double has been reached")
            );
        }
    }

    /// <summary>
    /// Whether an explanation is to be shown once more. Each is shown three times, and a call that returns true counts as one.
    /// </summary>
    private static bool DoubleTooltipNeeded(int index)
    {
        var key = "redoubleTooltip" + index;
        var counter = Bg.M.localData.LoadInt(key, 0);
        Bg.Report($"DoubleTooltipNeeded:{index} counter:{counter} key:{key}");
        // Stored values 0, 1 and 2 pass and are saved as 1, 2 and 3; 3 is refused.
        if (counter > MostShowings)
            return false;
        Bg.M.localData.SaveInt(key, counter + 1);
        return true;
    }

    /// <summary>Explains the redouble button: why it can't be used or, if both texts are empty, what it does.</summary>
    private void AddToolTip(string msg1, string msg2)
    {
        Bg.Report($"Add redouble tooltip: msg1:{msg1} {msg2}");
        (_tooltipTitleTxt.text, _tooltipTxt1.text, _tooltipTxt2.text) = ("", msg1, msg2);
        // Two empty texts stand for "allowed", so a refusal needs at least one text that isn't
        // empty.
        var isAllowed = msg1 == "" && msg2 == "";
        _tooltip.Get<Panel>()!.Painter = Bg.assets.content.Value<Painter>(isAllowed ? "face-below" : "refusal-below");
        if (isAllowed)
        {
            _tooltipTitleTxt.SetTextMapping("redouble request popup tooltip title");
            _tooltipTxt1.SetTextMapping("redouble request popup tooltip txt1");
            _tooltipTxt2.SetTextMapping("redouble request popup tooltip txt2");
        }
        // Empty lines are switched off before ShowTooltip measures the words, so that the height
        // follows from the lines in use.
        foreach (var field in new[] { _tooltipTitleTxt, _tooltipTxt1, _tooltipTxt2 })
            field.Node.Active = field.text != "";
        ShowTooltip();
        // The five seconds start now, while the fade-in waits for the buttons, so the tooltip is
        // seen for about 4.5 of them.
        Timer.Delay(
            TooltipTime,
            () => _tooltip.Tween().Fade(0, FadeTime).OnDone(() => _tooltip.Active = false),
            () => !isDisplayed
        );
    }

    /// <summary>Shows the explanation below the redouble button, as high as its words.</summary>
    private void ShowTooltip()
    {
        _tooltip.Active = true;
        // Measured at the present width after the texts are set; the margin of 26 is added to the
        // height of the words.
        var words = _tooltipWords.Get<Layout>()!.Measure(_tooltipWords.Width);
        _tooltip.Size = new(_tooltip.Width, words.Height + TooltipMargin);
        _tooltip.Alpha = 0;
        _tooltip.Tween().Fade(1, EnterTime).After(AfterButtons);
    }
}

/// <summary>Asks the player for an answer when the opponent has accepted the player's double and doubled again.</summary>
public class RedoubleRequestPopup : DoubleRequestPopupBase
{
    /// <summary>
    /// Leaves the redouble button hidden, as the base class does, so the player can only accept or
    /// decline.
    /// </summary>
    public static RedoubleRequestPopup Create(Node? parent = null) =>
        Bg.assets.templates.redoubleRequest.Instantiate<RedoubleRequestPopup>(parent);

    protected override string GetTitleTextMapping() => "redouble offered";

    protected override string GetResignButtonTextMapping() => "redoublerequestpopup resign button";

    protected override string GetAcceptButtonTextMapping() => "redoublerequestpopup accept button";
}
