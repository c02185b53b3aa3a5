/*
 * Presents one set as a button with its icon, name, card count and badges. Init ties the view to a
 * set by index and fills in what stays the same, then UpdateView works out the state that changes
 * with the player's cards. The set is looked up anew on each use, so a view whose index has no set
 * leaves its content alone and ignores clicks.
 */
using SkiaSharp;

namespace Kestrune.Client.Features.Album;

/// <summary>A set on the album's first page. A click opens its cards.</summary>
public sealed class AlbumSetSelectionView : Component
{
    [FromView]
    private readonly Button _btn = null!;

    [FromView]
    private readonly Picture _setIcon = null!;

    [FromView]
    private readonly Label _setName = null!,
        _completedText = null!;

    [FromView]
    private readonly ProgressBar _progressBar = null!;

    [FromView]
    private readonly Node _stickerIcon = null!,
        _newIcon = null!,
        _completedWithJokerContainer = null!;

    private BaseAlbumController _album = null!;
    private int _setIndex;

    public Button btn => _btn;

    public SKPoint position => Node.WorldCenter;

    /// <summary>
    /// Null if no album is viewed or the index is outside its sets.
    /// </summary>
    private AlbumSetModel? set => _album.viewedAlbum?.sets.ElementAtOrDefault(_setIndex);

    public void Init(BaseAlbumController album, int setIndex)
    {
        (_album, _setIndex) = (album, setIndex);
        if (set is not { } known)
            return;
        if (album.GetSetIconSprite(known.id) is { } icon)
            _setIcon.Sprite = icon;
        album.baseFeature.LocaliseText(_setName, $"album set {known.name}");
        album.baseFeature.LocaliseText(_completedText, "collectables completed set txt");
        UpdateView();
    }

    public void UpdateView()
    {
        if (set is not { } known)
            return;
        // Clears the badges first, because the method returns early for a button that can't be
        // used, and old badges would remain.
        _completedWithJokerContainer.Active = _newIcon.Active = _stickerIcon.Active = false;
        var isComplete = BaseAlbumController.IsSetCompleteOrAwarded(known);
        var missing = _album.SetUnearnedCardsAmount(known.id);
        // While a joker is being used, a set that lacks no card can't be chosen, since the joker
        // has nothing to fill there.
        _btn.Interactable =
            BaseAlbumController.IsSetParticipating(known) && !(_album.isInJokerSelection && missing == 0);
        Node.Get<Animator>()!.Play(isComplete ? "idle_complete" : "idle_inprogress");
        var all = _album.SetCardsThreshold(known.id);
        // The owned cards follow from the missing ones: with a threshold of 9 and 2 missing, the
        // text is 7/9.
        var owned = all - missing;
        _progressBar.SetValue(all == 0 ? 0 : (float)owned / all);
        _progressBar.SetText($"{owned}/{all}");
        if (!_btn.Interactable)
            return;
        // Marks a set that the current joker would finish: one card is missing, and the joker can
        // unlock a card in it.
        _completedWithJokerContainer.Active =
            missing == 1 && _album.SetHasCardsThatCanBeUnlockedByCurrentJoker(known.id);
        _stickerIcon.Active = _album.isStickersActive && _album.IsStickerOwned(_setIndex) && !isComplete;
        _newIcon.Active = _album.SetHasNewCard(known.id);
    }

    protected override void OnCreate() => _btn.OnClick.Add(OnClick);

    private void OnClick()
    {
        if (!_album.isInteractable || set is not { } known)
            return;
        Node.Get<Animator>()!.Play("click", layer: 0);
        _album.OnSetClicked(known.id);
    }
}
