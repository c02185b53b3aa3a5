namespace Kestrune.Client.Features.Crafting;

/// <summary>
/// The land of the village, with a place for each building. It becomes wider while the machine is away; whatever stands on it keeps its
/// share of the way.
/// </summary>
public sealed class CraftingVillageBackgroundView : LoungeModule<BaseCraftingController>, IVillageBackground
{
    /// <summary>Of the land for which the places in the view are written.</summary>
    private const float Width = 764;

    private Node? _background;

    public void LoadBackground()
    {
        Node.DestroyChildren();
        _background = controller.GetBackgroundTemplate()?.Create(Node);
        if (_background == null)
            return;
        if (_background.Child("land")?.Get<Panel>() is { Painter: LandPainter land } ground)
            ground.Painter = land with { Village = controller.ShownVillage() };
        foreach (var group in _background.Children.Where(child => child.Name != "land"))
        foreach (var thing in group.Children)
            Spread(thing);
        foreach (var picture in _background.FindAll<Picture>())
            if (InClimate(picture.Node.Name) is { } sprite)
                picture.Sprite = sprite;
    }

    /// <summary>What grows or grazes there instead in the village that is seen, if there is something else.</summary>
    private Sprite? InClimate(string name) =>
        controller.skin?.sprites.GetValueOrDefault($"{name}_{controller.ShownVillage()}");

    public IReadOnlyList<Node> GetBuildingAnchors() =>
        [
            .. (_background?.Child("buildingAnchors")?.Children ?? []).OrderBy(
                place => place.Name,
                StringComparer.Ordinal
            ),
        ];

    private static void Spread(Node thing)
    {
        var share = thing.Position.X / Width;
        thing.AnchorMin = new(share, thing.AnchorMin.Y);
        thing.AnchorMax = new(share, thing.AnchorMax.Y);
        thing.Position = new(0, thing.Position.Y);
    }

    protected override void OnModel() => Node.Get<Button>()!.OnClick.Add(controller.onBackgroundClicked.Raise);
}
