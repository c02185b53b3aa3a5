/*
 * Fills the tiles of the album's first page and keeps them current. A change of progress
 * initialises the tiles again by set index, while the other signals only refresh them through
 * UpdateView, which does nothing more once the page is hidden. Other views can ask for a tile, or
 * for its position by set id.
 */
using SkiaSharp;

namespace Kestrune.Client.Features.Album;

/// <summary>The album's first page: a tile for each set.</summary>
public sealed class AlbumMainView : BaseAlbumView, IAlbumMainView
{
    [FromView]
    private readonly Node _container = null!,
        _completed = null!;

    [FromView]
    private readonly AlbumSetSelectionView[] _setSelectionViews = null!;

    /// <summary>
    /// An unknown set is logged and gives the point (0, 0), so the result alone doesn't show the
    /// failure.
    /// </summary>
    public SKPoint GetSetPosition(int setId)
    {
        if (GetSetView(controller.GetSetIndex(setId)) is { } tile)
            return tile.position;
        QuillmarLogger.Error($"{nameof(AlbumMainView)} {nameof(GetSetPosition)} no view found for set id {setId}");
        return default;
    }

    /// <summary>
    /// Null for an index outside the tiles, including a negative one.
    /// </summary>
    public AlbumSetSelectionView? GetSetView(int setIndex) => _setSelectionViews.ElementAtOrDefault(setIndex);

    protected override void OnModel()
    {
        Node.Get<Animator>()!.KeepStateOnDisable(true);
        Listen(controller.onLoungeReady, () => Node.Get<Animator>()!.Play("album_open"));
        ShowOn(
            UpdateView,
            controller.onViewChange,
            controller.onPackOpenEnd,
            controller.onJokerSelectionStateChange,
            controller.onStickersProgressChanged,
            controller.onCollection
        );
        Listen(controller.onProgressAlbumChanged, InitializeSelectionSetViews);
        InitializeSelectionSetViews();
    }

    private void InitializeSelectionSetViews()
    {
        var count = controller.albumSetCount;
        if (count != _setSelectionViews.Length)
            QuillmarLogger.Info(
                $"{nameof(AlbumMainView)} {nameof(InitializeSelectionSetViews)} setDataCount:{count} doesnt match setViewCount{_setSelectionViews.Length}"
            );
        // Bounded by both counts: with 12 sets and 10 tiles, the last two sets get no tile.
        for (var i = 0; i < Math.Min(count, _setSelectionViews.Length); i++)
            _setSelectionViews[i].Init(controller, i);
        UpdateView();
    }

    private void UpdateView()
    {
        // The page also stays visible behind the opening of a pack.
        _container.Active = controller.currentViewState is eViewState.album or eViewState.pack;
        if (!_container.Active)
            return;
        _completed.Active = controller.isAlbumCompleteOrAwarded || controller.albumState == AlbumStates.Replaced;
        foreach (var tile in _setSelectionViews.Take(controller.albumSetCount))
            tile.UpdateView();
    }
}
