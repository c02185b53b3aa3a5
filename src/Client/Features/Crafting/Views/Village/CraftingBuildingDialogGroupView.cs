using System.Collections;

namespace Kestrune.Client.Features.Crafting;

/// <summary>
/// The signs below the buildings. In the player's own village, a click on the land hides them or shows them again.
/// </summary>
public sealed class CraftingBuildingDialogGroupView : LoungeModule<BaseCraftingController>, IBuildingDialogGroup
{
    private const float TimeAfterBuildForDialogueReturn = 0.5f;

    /// <summary>The distance between a building's foot and its sign.</summary>
    private const float Below = 9;

    [FromView]
    private readonly Template _sign = null!;

    private List<CraftingBuildingDialogView> _dialogs = [];

    public bool dialogsAreOpen
    {
        get;
        private set
        {
            field = value;
            // The second click of a double click on a sign would otherwise hit the land, since the sign goes while its building grows.
            _dialogs.ForEach(dialog => dialog.Node.Get<HitArea>()!.Hittable = value);
        }
    }

    public void CreateViews()
    {
        _dialogs.ForEach(dialog => dialog.Node.Destroy());
        _dialogs = [];
        foreach (var place in controller.GetBuildingGroup()?.GetBuildingsButtonAnchors() ?? [])
        {
            var dialog = _sign.Create<CraftingBuildingDialogView>(Node);
            // The signs are anchored like their buildings, and stay with them when the land grows wider.
            (dialog.Node.AnchorMin, dialog.Node.AnchorMax) = (place.AnchorMin, place.AnchorMax);
            dialog.Node.Position = new(0, place.Position.Y + Below + dialog.Node.Height / 2);
            dialog.Init(controller, _dialogs.Count);
            _dialogs.Add(dialog);
        }
        dialogsAreOpen = !controller.outOfVillage;
    }

    public void ShowPanels()
    {
        _dialogs.ForEach(dialog => dialog.ShowPanel());
        dialogsAreOpen = true;
    }

    public void HidePanels()
    {
        _dialogs.ForEach(dialog => dialog.HidePanel());
        dialogsAreOpen = false;
    }

    public void ShowBuildButtons() => ShowPanels();

    public void HideBuildButtons() => HidePanels();

    public void ShowPanel(int index) => At(index)?.ShowPanel();

    public void HidePanel(int index) => At(index)?.HidePanel();

    public void UpdatePanel(int index) => At(index)?.UpdatePanel();

    public void ShowBuildButton(int index) => ShowPanel(index);

    public void HideBuildButton(int index) => HidePanel(index);

    public bool IsPanelHidden(int index) => At(index)?.isHidden != false;

    public void SetDialogsDamagedUserAvatar() => _dialogs.ForEach(dialog => dialog.SetDamagingUserImage());

    public void SetDialogDamagedUserAvatar(int index) => At(index)?.SetDamagingUserImage();

    public void SetAttackButtonsActive() => _dialogs.ForEach(dialog => dialog.TurnOnAttack());

    public void SetAttackButtonsInactive() => _dialogs.ForEach(dialog => dialog.TurnOffAttack());

    public IEnumerator TurnOnBuildingDialougeWithDelay(int index)
    {
        yield return Wait.Seconds(TimeAfterBuildForDialogueReturn);
        if (!controller.outOfVillage && dialogsAreOpen)
            ShowPanel(index);
    }

    public Node? GetCraftingBuildingDialogView(int index) => At(index)?.Node;

    protected override void OnModel()
    {
        Listen(controller.onBackgroundClicked, Toggle);
        Listen(controller.onCraftingItemCountChanged, () => _dialogs.ForEach(dialog => dialog.UpdatePanel()));
    }

    private CraftingBuildingDialogView? At(int index) => _dialogs.ElementAtOrDefault(index);

    private void Toggle()
    {
        if (controller.outOfVillage)
            return;
        if (dialogsAreOpen)
            HidePanels();
        else
            ShowPanels();
    }
}

/// <summary>The sign below a building, with its stars, the price of its next level, and the button that attacks it.</summary>
public sealed class CraftingBuildingDialogView : Component
{
    private const float TooDear = 0.55f;

    /// <summary>The width and the greatest height of a building, and how much higher it grows with each of its first levels.</summary>
    private const float Room = 200,
        Growth = 60;

    [FromView]
    private readonly Button _buildButton = null!,
        _attackButton = null!;

    [FromView]
    private readonly StarContainer _stars = null!;

    [FromView]
    private readonly Node _buildImage = null!,
        _fixImage = null!,
        _checkmark = null!,
        _room = null!;

    [FromView]
    private readonly CraftingUserAvatar _userAvatar = null!;

    [FromView]
    private readonly Label _cost = null!;

    private BaseCraftingController _controller = null!;
    private int _index;

    public bool isHidden => !_buildButton.Node.Active;

    private CraftingBuildingModel? Model => _controller.GetBuildingModel(_index);

    public void Init(BaseCraftingController controller, int index)
    {
        (_controller, _index) = (controller, index);
        _buildButton.OnClick.Add(() => controller.OnBuildingClicked(index));
        _attackButton.OnClick.Add(() => controller.OnBuildingAttacked(index));
        _attackButton.Node.Active = false;
        SetDamagingUserImage();
        if (controller.outOfVillage)
            HidePanel();
        else
            ShowPanel();
    }

    public void ShowPanel()
    {
        var isComplete = Model is { } building && building.currentLevel == building.maxLevel;
        _checkmark.Active = isComplete;
        if (!isComplete && isHidden)
            _buildButton.Node.Tween().Scale(1, 0.25, Ease.OutBack, from: 0.4);
        _buildButton.Node.Active = !isComplete;
        UpdatePanel();
    }

    public void HidePanel() => _buildButton.Node.Active = _checkmark.Active = false;

    public void UpdatePanel()
    {
        if (Model is not { } building)
            return;
        _stars.SetStars(building);
        _cost.Text = Currency.Long(building.cost);
        _cost.Node.Alpha = building.cost > _controller.craftingTokensCount ? TooDear : 1;
        _fixImage.Active = building.currentLevel < building.reachedLevel;
        _buildImage.Active = !_fixImage.Active;
    }

    /// <summary>Shows who has damaged the building, if it is damaged and stands in the player's own village.</summary>
    public void SetDamagingUserImage()
    {
        var isDamaged = !_controller.outOfVillage && Model is { state: CraftingBuildingModel.BUILDING_STATE_DAMAGED };
        _userAvatar.Node.Active = isDamaged;
        if (isDamaged && Model?.damagingUser is { } user)
            _userAvatar.SetUser(user);
    }

    public void TurnOnAttack()
    {
        HidePanel();
        var level = Model?.currentLevel ?? 0;
        _attackButton.Node.Active = level > 0;
        // The explanation of the first attack stands right above the building, however low that is.
        var height = Math.Min(Room, level * Growth);
        _room.At((Node.Width - Room) / 2, -height, Room, height);
    }

    public void TurnOffAttack() => _attackButton.Node.Active = false;
}
