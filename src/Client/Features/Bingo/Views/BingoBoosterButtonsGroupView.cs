/*
 * Shows a row of booster buttons and lets other views find them by booster key. Setting the model
 * subscribes to inventory changes and builds the row; a new plan rebuilds it, while an inventory
 * change only refreshes the counts. The group reads absolute counts from the controller, whereas a
 * delivery adds to the number that a button already shows.
 */
using System.Globalization;
using SkiaSharp;

namespace Kestrune.Client.Features.Bingo;

/// <summary>The buttons of the boosters, in a row.</summary>
public sealed class BingoBoosterButtonsGroupView : BingoLoungeModuleBase, IBoosterButtonGroupView
{
    /// <summary>
    /// Holds only boosters whose template gave a button, so lookups must cope with a missing key.
    /// </summary>
    private readonly Dictionary<string, BingoBoosterButtonView> _buttonsMap = [];

    [FromView]
    private readonly Node _buttonsContainer = null!;

    public void ShowSelected(string boosterKey) => _buttonsMap.GetValueOrDefault(boosterKey)?.SetSelected();

    public void HideSelected(string boosterKey) => _buttonsMap.GetValueOrDefault(boosterKey)?.SetNormal();

    /// <summary>
    /// For a booster without a button, logs a message and returns the point (0, 0), not an
    /// exception.
    /// </summary>
    public SKPoint GetBoosterSpriteWorldPosition(string boosterKey)
    {
        if (_buttonsMap.TryGetValue(boosterKey, out var button))
            return button.Node.WorldCenter;
        QuillmarLogger.Debug($"GetBoosterSpriteWorldPositioncant find pos of booster: {boosterKey}");
        return SKPoint.Empty;
    }

    public Component? GetBoosterButton(string boosterKey) => _buttonsMap.GetValueOrDefault(boosterKey);

    protected override void OnSetModel()
    {
        Listen(controller.onBoosterInventoryChanged, UpdateButtons);
        Build();
    }

    protected override void OnPlanChanged() => Build();

    private void Build()
    {
        // The nodes and the map are emptied together; otherwise lookups could return buttons of
        // the previous row.
        RemoveAll(_buttonsContainer);
        _buttonsMap.Clear();
        foreach (var (key, template, onClick) in controller.GetBoosterButtonsData())
        {
            if (template?.Create<BingoBoosterButtonView>(_buttonsContainer) is not { } button)
                continue;
            button.Init(controller.GetBoosterCount(key), onClick);
            _buttonsMap[key] = button;
        }
    }

    private void UpdateButtons()
    {
        foreach (var (key, button) in _buttonsMap)
            button.UpdateView(controller.GetBoosterCount(key));
    }
}

/// <summary>The button of a booster: shows how many the player has, or a plus sign.</summary>
public sealed class BingoBoosterButtonView : Component
{
    [FromView]
    private readonly Node _plusImage = null!,
        _quantityObject = null!;

    [FromView]
    private readonly Button _btn = null!;

    [FromView]
    private readonly Label _text = null!;

    /// <summary>
    /// The count last shown, from which OnDelivery goes on without asking the controller.
    /// </summary>
    private int _lastCount;

    private Animator Anim => Node.Get<Animator>()!;

    public void Init(int count, Action onClick)
    {
        _btn.OnClick.Add(onClick);
        UpdateView(count);
    }

    public void UpdateView(int count)
    {
        // Exactly one of the two nodes is active: the plus sign at 0, the quantity from 1 upwards.
        _plusImage.Active = count < 1;
        _quantityObject.Active = count > 0;
        _text.Text = count.ToString(CultureInfo.InvariantCulture);
        _lastCount = count;
    }

    public void SetSelected() => Anim.Play("selected");

    public void SetNormal() => Anim.Play("idle");

    /// <summary>Called when won boosters have arrived: counts them on the button.</summary>
    public void OnDelivery(int addedAmount)
    {
        // With 2 shown and 3 delivered, the button shows 5. A later inventory update replaces this
        // sum with the controller's count, so nothing is added twice.
        UpdateView(_lastCount + addedAmount);
        Anim.Play("on_delivery");
    }
}
