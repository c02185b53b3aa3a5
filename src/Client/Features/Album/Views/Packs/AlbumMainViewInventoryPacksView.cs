using SkiaSharp;

namespace Kestrune.Client.Features.Album;

/// <summary>
/// The page with the packs, laid over the album. The one that is opened swings aside and tears; its cards come out one by one,
/// lie beside each other for a moment, and fly to their sets or into the gift box.
/// </summary>
public sealed partial class AlbumMainViewInventoryPacksView : BaseAlbumView, IAlbumMainViewPacksInventoryView
{
    private const int InRow = 5;

    /// <summary>The number of rows up to which dealt cards have their full size.</summary>
    private const int Rows = 2;

    /// <summary>The distance from one card of full size to the next, in a row and between rows.</summary>
    private static readonly SKSize Pitch = new(213, 280);

    [FromView]
    private readonly Node _container = null!,
        _cardsContainer = null!,
        _counter = null!,
        _description = null!,
        _aura = null!,
        _light = null!;

    [FromView]
    private readonly AlbumPackView[] _packViews = null!;

    [FromView]
    private readonly Label _cardsCounter = null!;

    [FromView]
    private readonly Emitter _sparks = null!;

    [FromView]
    private readonly Template _dealtCard = null!,
        _bingoItem = null!;

    [FromView]
    private readonly Button _closeBtn = null!,
        _hurry = null!;

    private AlbumPackView? _selectedPack;

    public bool isOpening { get; private set; }

    private Animator Anim => Node.Get<Animator>()!;

    /// <summary>
    /// The packs at which the introduction points: the most common kind that the player has. Null without any pack.
    /// </summary>
    public AlbumPackView? GetActivePackForFtue() =>
        _packViews.Where((_, index) => controller.GetPacksAmount(index) > 0).FirstOrDefault();

    /// <summary>Shows or hides the page's description, since the introduction shows the same text itself.</summary>
    public void SetDescriptionTextActivenessForFtue(bool isActive) => _description.Active = isActive;

    /// <summary>The places of dealt cards around the middle: rows of at most five, each filled from the right.</summary>
    public static IReadOnlyList<SKPoint> PlacesOf(int total)
    {
        var places = new List<SKPoint>();
        var rows = RowsOf(total);
        var columns = rows == 0 ? 0 : (total + rows - 1) / rows;
        var size = SizeOf(total);
        for (var i = 0; i < total; i++)
        {
            var (row, place) = (i / columns, i % columns);
            var inThisRow = Math.Min(columns, total - row * columns);
            places.Add(
                new(((inThisRow - 1) / 2f - place) * Pitch.Width * size, (row - (rows - 1) / 2f) * Pitch.Height * size)
            );
        }
        return places;
    }

    protected override void OnModel()
    {
        _closeBtn.OnClick.Add(() =>
        {
            if (controller.isInteractable)
                controller.OpenMainViewAlbumView();
        });
        _hurry.OnClick.Add(() => _isHurried = isOpening);
        for (var i = 0; i < _packViews.Length; i++)
            _packViews[i].Init(controller, i, Open);
        ShowOn(
            UpdateView,
            controller.onViewChange,
            controller.onPacksInventoryChanged,
            // Bingo balls in packs are shown only while a bingo runs.
            Bg.C.bingo.onPlanChanged,
            Bg.C.bingo.onPlanTimerEnd
        );
        Listen(controller.onInteractableChange, isFree => _closeBtn.Node.Active = isFree);
        UpdateView();
    }

    private void UpdateView()
    {
        var isShown = controller.currentViewState == eViewState.pack;
        if (isShown && !_container.Active)
            Anim.Play("enter");
        _container.Active = isShown;
        if (!isShown || isOpening)
            return;
        foreach (var pack in _packViews)
            pack.UpdateView();
    }

    private void Open(int index, AlbumPackView pack)
    {
        services.PlaySound("album_open_pack_clicked");
        _selectedPack = pack;
        controller.OpenPack(index);
    }

    private static int RowsOf(int cards) => (cards + InRow - 1) / InRow;

    private static float SizeOf(int cards) => Math.Min(1, (float)Rows / Math.Max(1, RowsOf(cards)));
}
