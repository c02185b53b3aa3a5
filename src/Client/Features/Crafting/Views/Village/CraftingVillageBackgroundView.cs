namespace Kestrune.Client.Features.Crafting;

/// <summary>The land of the village, with a place for each building.</summary>
public sealed class CraftingVillageBackgroundView : LoungeModule<BaseCraftingController>, IVillageBackground
{
    /// <summary>The width of the land to which the positions in the view's file refer.</summary>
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

    /// <summary>The picture that replaces a plant or an animal in the climate of the village on show; null for none.</summary>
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
