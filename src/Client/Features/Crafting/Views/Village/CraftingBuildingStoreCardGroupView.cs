namespace Kestrune.Client.Features.Crafting;

/// <summary>
/// The button to the list of all buildings, which shows how many of them the player can build on or repair now.
/// </summary>
public sealed class CraftingBuildButtonView : LoungeModule<BaseCraftingController>
{
    [FromView]
    private readonly Node _counter = null!;

    protected override void OnModel()
    {
        Node.Get<Button>()!.OnClick.Add(controller.OpenStore);
        Listen(controller.onTierLoaded, UpdateIndicatorText);
        Listen(controller.onTierLoaded, () => Node.Active = !controller.outOfVillage);
        Listen(controller.onCraftingItemCountChanged, UpdateIndicatorText);
        UpdateIndicatorText();
    }

    private void UpdateIndicatorText()
    {
        _counter.Find<Label>(includeInactive: true)!.Text = $"{controller.storeButtonIndicatorCount}";
        _counter.Active = controller.storeButtonIndicatorCount > 0;
    }
}

/// <summary>The list of all buildings of the village, with the state of each and a button that builds or repairs it.</summary>
public sealed class CraftingBuildingStoreCardGroupView
    : LoungeModule<BaseCraftingController>,
        IStoreCardGroup,
        IOverVillage
{
    [FromView]
    private readonly Node _container = null!,
        _cards = null!;

    [FromView]
    private readonly Button _closeButton = null!;

    public bool isOn => _container.Active;

    private List<CraftingBuildingStoreCard> Cards => field ??= _cards.FindAll<CraftingBuildingStoreCard>();

    public void ShowView()
    {
        UpdateCards();
        _container.Active = true;
        Node.Get<Animator>()!.Play("enter");
    }

    public void HideView() => _container.Active = false;

    public void UpdateCard(CraftingBuildingModel model, int buildingIndex) =>
        Cards[buildingIndex]
            .Show(
                model,
                controller.GetBuildingSprite(buildingIndex + 1, model.currentLevel),
                controller.ShownVillage(),
                canPay: model.cost <= controller.craftingTokensCount
            );

    protected override void OnModel()
    {
        HideView();
        _closeButton.OnClick.Add(HideView);
        Listen(controller.onTierLoaded, HideView);
        Listen(
            controller.onCraftingItemCountChanged,
            () =>
            {
                if (isOn)
                    UpdateCards();
            }
        );
        for (var i = 0; i < Cards.Count; i++)
        {
            var index = i;
            Cards[i]
                .OnClick.Add(() =>
                {
                    // The list closes, since the player watches the building in the village.
                    HideView();
                    controller.ModifyBuilding(index);
                });
        }
    }

    private void UpdateCards()
    {
        for (var i = 0; i < Cards.Count; i++)
        {
            Cards[i].Node.Active = i < controller.buildingsCount;
            if (i < controller.buildingsCount && controller.GetBuildingModel(i) is { } building)
                UpdateCard(building, i);
        }
    }
}

/// <summary>A building in the list of all buildings of the village.</summary>
public sealed class CraftingBuildingStoreCard : Component
{
    private const float TooDear = 0.55f,
        Planned = 0.3f;

    [FromView]
    private readonly Panel _building = null!;

    [FromView]
    private readonly Picture _buildingImage = null!;

    [FromView]
    private readonly StarContainer _stars = null!;

    [FromView]
    private readonly Button _buyButton = null!;

    [FromView]
    private readonly Node _buildImage = null!,
        _fixImage = null!,
        _checkmark = null!;

    [FromView]
    private readonly Label _cost = null!;

    public Signal OnClick => _buyButton.OnClick;

    /// <param name="picture">The building's picture; null for a building that a painter draws.</param>
    /// <param name="village">The number of the village's look, with which a painter draws the building.</param>
    /// <param name="canPay">Whether the player has enough tokens.</param>
    public void Show(CraftingBuildingModel building, Sprite? picture, int village, bool canPay)
    {
        var isDamaged = building.state == CraftingBuildingModel.BUILDING_STATE_DAMAGED;
        _buildingImage.Sprite = picture;
        var isPlanned = building.currentLevel == 0 && !isDamaged;
        var level = isPlanned ? building.maxLevel : building.currentLevel;
        _building.Node.Active = picture == null;
        _building.Node.Alpha = isPlanned ? Planned : 1;
        if (_building.Painter is BuildingPainter drawn)
            _building.Painter = drawn with { Level = level, Village = village, IsBurnt = isDamaged };
        _stars.SetStars(building);
        _checkmark.Active = building.currentLevel == building.maxLevel;
        _buyButton.Node.Active = !_checkmark.Active;
        _fixImage.Active = building.currentLevel < building.reachedLevel;
        _buildImage.Active = !_fixImage.Active;
        _cost.Text = Currency.Long(building.cost);
        _cost.Node.Alpha = canPay ? 1 : TooDear;
    }
}
