/*
 * Draws one gift box through its stages: closed, opened with its goods, and collected. Clicks are
 * passed to the callbacks given to Init, and the page that owns the boxes decides what follows.
 * UpdateView returns the box to its closed state, so it must not run while the goods are still on
 * show.
 */
using System.Collections;

namespace Kestrune.Client.Features.Album;

/// <summary>One of the gift boxes among which the player chooses.</summary>
public sealed class AlbumGiftBoxView : Component
{
    private const string Location = "album gift box reveal";

    [FromView]
    private readonly Picture _giftTop = null!,
        _giftBottom = null!;

    [FromView]
    private readonly Node _revealedGoods = null!;

    [FromView]
    private readonly Button _selectGiftBtn = null!,
        _collectBtn = null!;

    [FromView]
    private readonly Emitter _stars = null!;

    private BaseAlbumController _album = null!;
    private int _index;

    private Animator Anim => Node.Get<Animator>()!;

    /// <summary>
    /// Meant to be called once for each box, since it adds click handlers. The index goes back to
    /// the owner through onGiftSelect and also picks the box's pictures.
    /// </summary>
    public void Init(BaseAlbumController album, int index, Action<int> onGiftSelect, Action onCollect)
    {
        (_album, _index) = (album, index);
        Anim.KeepsState = true;
        _selectGiftBtn.OnClick.Add(() => onGiftSelect(index));
        _collectBtn.OnClick.Add(onCollect);
        UpdateView();
    }

    /// <summary>Shows the closed box, paler while it can't be opened.</summary>
    public void UpdateView()
    {
        _collectBtn.Interactable = true;
        _selectGiftBtn.Interactable = _album.canOpenGift;
        if (_album.GetGiftTopSprite(_album.giftLevel, _index) is { } top)
            _giftTop.Sprite = top;
        if (_album.GetGiftBottomSprite(_album.giftLevel, _index) is { } bottom)
            _giftBottom.Sprite = bottom;
        // Removes the goods of the last round, which would otherwise lie in the closed box.
        _revealedGoods.DestroyChildren();
        Anim.Play("collect_idle_off");
        Anim.Play(_album.canOpenGift ? "idle" : "disabled");
    }

    public void OpenGift(QuillmarGoodsList goods)
    {
        // Stops a second click on the box while it opens. UpdateView makes it usable again if a
        // gift can be opened.
        _selectGiftBtn.Interactable = false;
        _album.baseFeature.PopulateGoods(_revealedGoods, goods, Location);
        Anim.Play("open_gift");
        // Runs beside the opening animation, so that OpenGift returns at once and the stars follow
        // 0.7 seconds later.
        _album.baseFeature.StartRoutine(ThrowStars());

        IEnumerator ThrowStars()
        {
            yield return Wait.Seconds(0.7);
            _stars.Play();
        }
    }

    /// <summary>Shows what the player would have got from this box.</summary>
    public IEnumerator RevealGoodsRoutine(QuillmarGoodsList goods)
    {
        _album.baseFeature.PopulateGoods(_revealedGoods, goods, Location);
        yield return Anim.PlaySingleState("reveal_goods");
    }

    public IEnumerator ShowCollectButton() => Anim.PlaySingleState("collect_idle_on", 1);

    /// <summary>
    /// Delivers from the node that OpenGift filled, so the box must have been opened with these
    /// goods first.
    /// </summary>
    public IEnumerator CollectRoutine(QuillmarGoodsList goods) =>
        _album.baseFeature.DeliverGoods(_revealedGoods, goods);

    public void SetCollectButtonInteractable(bool isUsable) => _collectBtn.Interactable = isUsable;
}
