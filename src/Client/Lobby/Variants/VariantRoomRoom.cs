namespace Kestrune.Client.Lobby;

/// <summary>The look of a room with other rules, as its banner gives it: a picture or a view.</summary>
public sealed record VariantRoomFace(IMSInteractionZone Zone, Sprite? Picture, Template? View)
{
    public static IPromise<VariantRoomFace> Load(IMSInteractionZone zone) =>
        zone.IsAssetBundle
            ? zone.LoadIMSView().Then(view => new VariantRoomFace(zone, null, view))
            : zone.LoadIMSSprite().Then(picture => new VariantRoomFace(zone, picture, null));
}

/// <summary>A room with other rules, in the popup that shows all of them.</summary>
public sealed class VariantRoomRoom : BgViewBehaviour
{
    [FromView]
    private readonly Picture _roomBg = null!;

    [FromView]
    private readonly Node _view = null!;

    [FromView]
    private readonly Button _button = null!;

    private VariantRoomFace? _face;

    /// <summary>Raised with the banner of the room that was clicked.</summary>
    public Signal<IMSInteractionZone> onClick { get; } = new();

    public void Show(VariantRoomFace face)
    {
        if (face == _face)
            return;
        _face = face;
        _roomBg.Sprite = face.Picture;
        _view.DestroyChildren();
        face.View?.Create(_view);
    }

    protected override void OnAdded()
    {
        base.OnAdded();
        listeners.Add(_button.OnClick, () => onClick.Raise(_face!.Zone));
    }
}
