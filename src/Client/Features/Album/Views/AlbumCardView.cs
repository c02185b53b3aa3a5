/*
 * Draws one card, either on a set's page or as it comes out of a pack. Both Init overloads end in
 * UpdateView, which looks the card up in the controller, creates the ace or the normal look from
 * its template, and lets that AlbumCardReferencesView show the state. The look is kept between
 * updates and replaced only when the card changes between ace and normal, so one view can serve
 * different cards in turn. Clicks go to the controller and count only during joker selection.
 */
using SkiaSharp;

namespace Kestrune.Client.Features.Album;

/// <summary>A card of the album; shows an empty place while the player doesn't have the card.</summary>
public sealed class AlbumCardView : Component, IAlbumCardView, IAlbumOpenPackDelivery
{
    [FromView]
    private readonly Template _normalCardViewTemplate = null!,
        _aceCardViewTemplate = null!,
        _starTemplate = null!;

    [FromView]
    private readonly Node _viewContainer = null!;

    [FromView]
    private readonly Button _btn = null!;

    /// <summary>
    /// Null until UpdateView has first found its card.
    /// </summary>
    private AlbumCardReferencesView? _currentView;
    private BaseAlbumController _album = null!;
    private int _cardId;
    private bool _isCardBoom;

    /// <summary>The card as it has come out of a pack; null for one in the album.</summary>
    private AlbumCardDrawingModel? _drawn;

    public Node viewTransform => Node;

    public void Init(BaseAlbumController album, int cardId, bool isCardBoom)
    {
        (_album, _cardId, _isCardBoom) = (album, cardId, isCardBoom);
        // UpdateView reads all three fields, so they must be set before it runs.
        UpdateView();
    }

    /// <summary>Shows a card that has come out of a pack. Only one that was missing in the album is new.</summary>
    public void Init(BaseAlbumController album, AlbumCardDrawingModel drawn)
    {
        // Set before the other overload runs, because UpdateView takes isNew from it.
        _drawn = drawn;
        Init(album, drawn.cardId, drawn.isCardBoom);
    }

    public void UpdateView()
    {
        // For an id that the controller doesn't know, the view stays as it was.
        if (_album.GetCard(_cardId) is not { } card)
            return;
        var isAce = card.rarity >= _album.aceRarity;
        // Without a current look the left side is null, which differs from both true and false, so
        // the first update creates one.
        if (_currentView?.isAce != isAce)
        {
            _viewContainer.DestroyChildren();
            _currentView = (isAce ? _aceCardViewTemplate : _normalCardViewTemplate).Create<AlbumCardReferencesView>(
                _viewContainer
            );
            // Must be set before Show, which passes it to the painter of the empty place.
            _currentView.isAce = isAce;
        }
        // For a card from a pack, the drawing decides whether it is new; otherwise the album's own
        // flag does.
        _currentView.Show(card, _drawn?.isNew ?? card.isNew, _isCardBoom);
        if (_album.GetCardSprite(_cardId) is { } art)
            _currentView.cardArt.Sprite = art;
        _album.baseFeature.LocaliseText(_currentView.cardNameText, $"album card {card.name}");
        ShowStars(_currentView, card);
        // This is what limits clicks to joker selection; the click handler itself doesn't check.
        _btn.Interactable = _album.isInJokerSelection;
        _currentView.getThisCardIcon.Active = card.counter == 0 && _album.CardCanBeUnlockedByCurrentJoker(_cardId);
    }

    /// <summary>
    /// Both points are in the parent's coordinates. The card jumps to the start at once, and the
    /// caller can chain on the returned tween.
    /// </summary>
    public Tween FlyToTarget(SKPoint start, SKPoint target, double duration)
    {
        Node.LocalPosition = start;
        return Node.Tween().MoveLocal(target, duration);
    }

    public void PlayDisappearAnimation() => _currentView?.Node.Get<Animator>()?.Play("disappear");

    /// <summary>
    /// The handler reads _cardId at the time of the click, so a reused view reports the card that
    /// it shows now.
    /// </summary>
    protected override void OnCreate() =>
        _btn.OnClick.Add(() => _album.OnCardClickJokerSelection(_cardId, Node.WorldCenter));

    private void ShowStars(AlbumCardReferencesView view, AlbumCardModel card)
    {
        var isOwned = card.counter > 0;
        if (view.isAce)
        {
            // The ace template must hold two children here, the first for a missing card and the
            // second for an owned one.
            view.starsContainer.Children[0].Active = !isOwned;
            view.starsContainer.Children[1].Active = isOwned;
            return;
        }
        // Old stars go first, or they would add up with each update. A card of rarity 3 gets
        // three, in the sprite for owned or missing.
        view.starsContainer.DestroyChildren();
        for (var i = 0; i < card.rarity; i++)
            _starTemplate.Create(view.starsContainer).Get<Picture>()!.Sprite = _album.GetCardStarSprite(
                card.rarity,
                isOwned
            );
    }
}

/// <summary>One of the two looks of a card: that of an ace, or that of all others.</summary>
public sealed class AlbumCardReferencesView : Component
{
    [FromView]
    private readonly Node _bgOn = null!,
        _another = null!,
        _iconNew = null!,
        _cardBoomIcon = null!,
        _starsContainer = null!;

    [FromView]
    private readonly Panel _card = null!,
        _bgOff = null!,
        _getThisCardIcon = null!;

    [FromView]
    private readonly Picture _cardArt = null!;

    [FromView]
    private readonly Label _cardNameText = null!;

    public bool isAce { get; set; }

    public Node getThisCardIcon => _getThisCardIcon.Node;

    public Node starsContainer => _starsContainer;

    public Picture cardArt => _cardArt;

    public Label cardNameText => _cardNameText;

    protected override void OnCreate() => _getThisCardIcon.Painter = new ChoicePainter();

    /// <summary>
    /// The counter picks the look: 0 shows the empty place, 1 the card, and 2 or more also the mark
    /// for duplicates.
    /// </summary>
    public void Show(AlbumCardModel card, bool isNew, bool isCardBoom)
    {
        var isOwned = card.counter > 0;
        _card.Painter = new StickerPainter { Rarity = card.rarity };
        _bgOff.Painter = new PocketPainter { IsAce = isAce };
        _bgOn.Active = _cardArt.Node.Active = isOwned;
        _bgOff.Node.Active = !isOwned;
        _another.Active = card.counter > 1;
        _iconNew.Active = isNew;
        if (isNew)
            Node.Get<Animator>()!.Play("new");
        _cardBoomIcon.Active = isCardBoom;
    }
}
