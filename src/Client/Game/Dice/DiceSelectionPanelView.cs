/*
 * Fills a row with an item for each pair of dice in the player's trophies, and empties it again on
 * a choice or a press of the close button. Opening rebuilds the items from the model, sets the
 * width of the row and leaves the scrolling to a frame callback. Closing destroys the items, so
 * _activeViews and the children of the scroll view are filled and emptied together. A choice is
 * sent off and the panel closes without waiting for the answer.
 */
namespace Kestrune.Client.Game;

/// <summary>The row of dice pairs from which the player chooses the one to throw.</summary>
public class DiceSelectionPanelView : BgViewBehaviour, ILaidOver
{
    /// <summary>The number of dice pairs with which the row begins to scroll.</summary>
    private const int ScrollsFrom = 4;

    /// <summary>
    /// Holds the dice in the order of the row, without the placeholder, so that an index here is
    /// also the place of the item.
    /// </summary>
    private readonly List<SelectDiceView> _activeViews = [];

    [FromView]
    private readonly Node _container = null!;

    [FromView]
    private readonly Node _diceSelectWidthRect = null!;

    [FromView]
    private readonly ScrollView _scrollView = null!;

    [FromView]
    private readonly Button _closePanelButton = null!;

    [FromView]
    private readonly Button _diceButton = null!;

    public Template diceSelectTemplate { get; set; } = null!;

    public Template diceSelectPlaceHolderTemplate { get; set; } = null!;

    public float dieItemWidth { get; set; } = 160;

    /// <summary>The number of dice pairs that are seen at once when the row scrolls.</summary>
    public float fullViewCubeWidthMultiplier { get; set; } = 3.5f;

    private Node Items => _scrollView.Content;

    public void OnDiceBtnClick()
    {
        PopulateDicePanel(Bg.M.trophies.dice.Count);
        _container.Active = true;
    }

    public void PopulateDicePanel(int playerDiceCount)
    {
        ClearExistingDice();
        foreach (var model in Bg.M.trophies.dice.Take(playerDiceCount))
            CreateDiceSelectItem(model);
        var count = _activeViews.Count;
        if (count == 1)
        {
            // The placeholder counts for the width but isn't in _activeViews: a single pair gives
            // a count of 2, and 320 units at the default item width.
            CreatePlaceHolderDiceItem();
            count++;
        }
        AdjustPopupContainerWidth(count);
        _scrollView.PlayerScrolls = count >= ScrollsFrom;
        // OnDiceBtnClick activates the container only after this method returns, so the scrolling
        // is left to a frame callback.
        FrameHooks.OnEnterFrame(() => TryAdjustScrollPosition(count));
    }

    public void ClearExistingDice()
    {
        _activeViews.Clear();
        Items.DestroyChildren();
    }

    /// <summary>
    /// By default three pairs take 3 * 160 = 480 units, but four or more take 3.5 * 160 = 560,
    /// which leaves the fourth one half visible.
    /// </summary>
    public void AdjustPopupContainerWidth(int count) =>
        _diceSelectWidthRect.Width = dieItemWidth * (count >= ScrollsFrom ? fullViewCubeWidthMultiplier : count);

    /// <summary>Scrolls to the dice in use.</summary>
    public void TryAdjustScrollPosition(int count)
    {
        if (count < ScrollsFrom || !isDisplayed)
            return;
        var selected = _activeViews.FindIndex(view => view.isSelectedDice);
        // The offset puts the selected item at the start of the visible part: index 5 gives 800
        // units by default.
        if (selected >= 0)
            _scrollView.Offset = selected * dieItemWidth;
        else
            Bg.ReportError(
                "TryAdjustScrollPosition couldnt find selected dice view,current selected dice id "
                    + Bg.M.player.diceSkinId
            );
    }

    public void CloseDicePanel()
    {
        ClearExistingDice();
        _container.Active = false;
    }

    /// <summary>
    /// Tells the caller whether there was an open panel to close.
    /// </summary>
    public bool CloseIfOpen()
    {
        if (!_container.Active)
            return false;
        CloseDicePanel();
        return true;
    }

    public void OnDiceViewButtonClicked(int diceId)
    {
        // Without an answer the player goes on with the present dice.
        Bg.C.quest.SetFavoredDiceId(diceId).DoneQuietly();
        CloseDicePanel();
    }

    protected override void OnAdded()
    {
        base.OnAdded();
        _container.Active = false;
        listeners.Add(_diceButton.OnClick, OnDiceBtnClick);
        listeners.Add(_closePanelButton.OnClick, CloseDicePanel);
        if (!Bg.C.game.CanReplaceDiceSkin())
            _diceButton.Interactable = false;
    }

    private void CreateDiceSelectItem(DiceModel model)
    {
        var view = diceSelectTemplate.Create<SelectDiceView>(Items);
        _activeViews.Add(view);
        view.Initialize(model, OnDiceViewButtonClicked);
    }

    private void CreatePlaceHolderDiceItem() => diceSelectPlaceHolderTemplate.Create(Items);
}
