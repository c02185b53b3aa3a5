using SkiaSharp;

namespace Kestrune.Client.Lobby;

/// <summary>
/// The number of unopened packs of stickers, on a strip that slides in where the album's button can't be seen.
/// </summary>
public sealed class PacksMiniHeaderView : MiniHeaderView
{
    private const int MostShown = 99;

    [FromView]
    private readonly Node _CollectiblesIndicatorContainer = null!;

    [FromView]
    private readonly TextField _CollectiblesIndicatorText = null!;

    /// <summary>The place in the scene to which packs fly.</summary>
    public SKPoint pos => Node.WorldCenter;

    protected override bool hidesAbove => false;

    protected override float slideTime => 0.5f;

    public void UpdateCollectiblePacksIndicator()
    {
        var count = Bg.C.album.totalPacksWithJokers;
        _CollectiblesIndicatorContainer.Active = count > 0;
        _CollectiblesIndicatorText.text = Currency.FormatNumber_Max(count, MostShown);
    }

    protected override void OnOpening()
    {
        UpdateCollectiblePacksIndicator();
        RemoveListeners();
        listeners.Add(Bg.C.album.onPacksInventoryChanged, UpdateCollectiblePacksIndicator);
    }

    protected override void OnOpened() => UpdateCollectiblePacksIndicator();

    protected override void OnClosed() => RemoveListeners();
}
