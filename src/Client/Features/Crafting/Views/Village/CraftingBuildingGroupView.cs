/*
 * Builds one view per village building and changes its looks when the building is upgraded, hit or
 * shielded. The group creates the views under the places that the controller supplies, and passes
 * later calls on by index. Each view reads its level and state from the controller's model under
 * that same index, so CreateBuildings must run before the other calls have an effect. An
 * animation's "newLevel" event decides when the house is redrawn.
 */
using System.Collections;

namespace Kestrune.Client.Features.Crafting;

/// <summary>The buildings of the village on show.</summary>
public sealed class CraftingBuildingGroupView : LoungeModule<BaseCraftingController>, IBuildingGroup
{
    private List<CraftingBuildingView> _buildings = [];

    public void CreateBuildings()
    {
        var places = controller.GetBuildingContainers();
        // A mismatch is only logged. With 4 places for 5 buildings, 4 views are made, and calls
        // for index 4 find no view and do nothing.
        if (places.Count != controller.buildingsCount)
            QuillmarLogger.Error($"{places.Count} places for {controller.buildingsCount} buildings");
        _buildings.ForEach(building => building.Node.Destroy());
        _buildings =
        [
            .. places
                .Take(controller.buildingsCount)
                .Select((place, index) => controller.GetBuildingTemplate(index)!.Create<CraftingBuildingView>(place)),
        ];
        for (var i = 0; i < _buildings.Count; i++)
            _buildings[i].Init(controller, i);
    }

    public IEnumerator UpgradeBuilding(int index)
    {
        services.PlaySound("Crafting_build");
        if (_buildings.ElementAtOrDefault(index) is { } building)
            yield return building.Upgrade();
    }

    public void DowngradeBuilding(int index, bool anim) => _buildings.ElementAtOrDefault(index)?.Downgrade(anim);

    public void PlayBuildingShielded(int index) => _buildings.ElementAtOrDefault(index)?.PlayShielded();

    /// <summary>
    /// Returns the places themselves, since each building was created as a child of its place.
    /// Their order is that of the building indices, on which the signs rely.
    /// </summary>
    public IReadOnlyList<Node> GetBuildingsButtonAnchors() => [.. _buildings.Select(building => building.Node.Parent!)];

    protected override void OnModel() { }
}

/// <summary>A building of the village on show, which smokes while it is damaged.</summary>
public sealed class CraftingBuildingView : Component
{
    [FromView]
    private readonly Panel _house = null!,
        _piece = null!;

    [FromView]
    private readonly Node _fire = null!,
        _finished = null!;

    private BaseCraftingController _controller = null!;
    private int _index;

    /// <summary>Whether the building was hit while it was on show, and wasn't repaired since.</summary>
    private bool _wasHit;

    private Animator Anim => Node.Get<Animator>()!;

    private CraftingBuildingModel? Model => _controller.GetBuildingModel(_index);

    /// <summary>
    /// The cast needs a house that is drawn by a BuildingPainter. Changes go through "with", which
    /// copies, so the falling piece can differ from the house.
    /// </summary>
    private BuildingPainter Painter => (BuildingPainter)_house.Painter!;

    public void Init(BaseCraftingController controller, int index)
    {
        (_controller, _index) = (controller, index);
        Anim.On("newLevel", UpdateBuilding);
        UpdateBuilding();
    }

    public IEnumerator Upgrade()
    {
        if (Model is not { } building)
            yield break;
        _wasHit = false;
        // The piece shows the model's current level, so the model must already hold the new one.
        // The house keeps its old look until "newLevel" redraws it.
        _piece.Painter = Painter with
        {
            Level = building.currentLevel,
            IsLastPiece = true,
            IsBurnt = false,
            HasTurningSails = false,
        };
        yield return Anim.PlaySingleState("upgrade");
        // The village may have been left, or laid out anew, while the piece fell.
        if (building.currentLevel == building.maxLevel)
            Node.Get<Animator>()?.Play("celebrate");
    }

    public void Downgrade(bool anim)
    {
        // Set before either branch, so that the next redraw shows the damage even if the model's
        // state doesn't.
        _wasHit = true;
        if (anim)
            Anim.Play("damage");
        else
            UpdateBuilding();
    }

    public void PlayShielded() => Anim.Play("buildingShield");

    /// <summary>Shows the building: nothing where nothing was built yet, and a crater where everything was lost.</summary>
    private void UpdateBuilding()
    {
        if (Model is not { } building)
            return;
        var isDamaged = _wasHit || building.state == CraftingBuildingModel.BUILDING_STATE_DAMAGED;
        _house.Painter = Painter with
        {
            Level = building.currentLevel,
            Village = _controller.ShownVillage(),
            IsBurnt = isDamaged,
            HasTurningSails = true,
        };
        // At level 0 an undamaged building is hidden, while one that was hit down to 0 stays
        // visible, burnt and on fire.
        _house.Node.Active = building.currentLevel > 0 || isDamaged;
        _finished.Active = building.currentLevel == building.maxLevel;
        _fire.Active = isDamaged;
    }
}
