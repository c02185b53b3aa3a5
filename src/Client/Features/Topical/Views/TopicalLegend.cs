namespace Kestrune.Client.Features.Topical;

/// <summary>Shows the picture of a chest, found by its index in the list of chests.</summary>
public sealed class TopicalChestSpriteByIndex : LoungeModule<BgTopicalController>
{
    public int index { get; set; }

    protected override void OnModel()
    {
        var chest = controller.chestsLegend.ElementAtOrDefault(index);
        Node.Active = chest != null;
        if (chest != null)
            Node.Get<Picture>()!.Sprite = controller.GetChestIcon(chest.chestId);
    }
}

/// <summary>The button that opens the list of all chests.</summary>
public sealed class TopicalLegendButtonView : LoungeModule<BgTopicalController>
{
    [FromView]
    private readonly Button _button = null!;

    protected override void OnModel() =>
        _button.OnClick.Add(() =>
        {
            if (controller.isInteractable)
                controller.GetSubView<TopicalLegendView>()?.Open();
        });
}

/// <summary>The list of what each kind of chest can hold. Each chest is drawn larger than the one above.</summary>
public sealed class TopicalLegendView : LoungeModule<BgTopicalController>
{
    private const float Growth = 0.1f;

    [FromView]
    private readonly Node _container = null!;

    [FromView]
    private readonly LegendView _rows = null!;

    [FromView]
    private readonly Button _closeButton = null!;

    public void Open()
    {
        _container.Active = true;
        _rows.Init(
            controller.chestsLegend.Select(chest => (controller.GetChestIcon(chest.chestId)!, chest.goods)),
            services
        );
        foreach (var (index, chest) in _rows.Node.FindDeepChildren("chest").Index())
            chest.Scale = new(1 + Growth * index, 1 + Growth * index);
    }

    protected override void OnModel()
    {
        _container.Active = false;
        _closeButton.OnClick.Add(() => _container.Active = false);
    }
}
