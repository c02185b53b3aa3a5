using System.Collections;
using SkiaSharp;

namespace Kestrune.Client.Features.Bingo;

/// <summary>
/// A tile of a card with its number, and all that can lie on it. Cards and boosters tell it what to show, and the states of its
/// view say how that looks.
/// </summary>
public sealed partial class BingoTileView : MovingView
{
    /// <summary>The animation layer for effects that come and go, such as the ring of a tile that can be chosen.</summary>
    private const int Passing = 1;

    /// <summary>The animation layer for the look of the number.</summary>
    private const int Number = 2;

    /// <summary>The state in which a checker is put down on the tile.</summary>
    private const string MarkEnter = "mark_enter";

    /// <summary>The opacity of the ring round linked tiles, from 0 to 255.</summary>
    private const byte MagnetAlpha = 165;

    private const float _waitBeforeRemovingStar = 0.5f;

    [FromView]
    private readonly Label _numberText = null!;

    [FromView]
    private readonly Panel _face = null!,
        _mark = null!,
        _gold = null!,
        _ice = null!,
        _magnetsGlow = null!,
        _choice = null!;

    [FromView]
    private readonly Picture _goodsSprite = null!,
        _bombSprite = null!;

    [FromView]
    private readonly Animator _starAnim = null!,
        _magnetAnim = null!,
        _iceAnim = null!,
        _bombAnim = null!,
        _goodsAnim = null!;

    [FromView]
    private readonly ColliderButton2D _colliderBtn = null!;

    private int _tileIndex;
    private int _tierIndex;
    private BaseBingoController _iBingo = null!;
    private ITileViewData _tileData = null!;
    private bool _isMarked;
    private bool _isInLine;

    private Animator Anim => Node.Get<Animator>()!;

    protected override IBaseFeature services => _iBingo.baseFeature;

    public void Init(int tileIndex, int tierIndex, ITileViewData tileData, BaseBingoController bingo)
    {
        (_tileIndex, _tierIndex, _tileData, _iBingo) = (tileIndex, tierIndex, tileData, bingo);
        _face.Painter = new TilePainter();
        _mark.Painter = new MarkPainter(IsGold: false);
        _gold.Painter = new MarkPainter(IsGold: true);
        _ice.Painter = new IcePainter();
        _choice.Painter = new TileRingPainter(Tone.Mint) { Glow = 10 };
        _numberText.Text = tileData.GetTileNumber(bingo, tierIndex, tileIndex);
        _colliderBtn.SetListener(OnClick);
        // A bomb's animation would otherwise stop halfway when its page is turned away.
        _bombAnim.KeepsState = true;
    }

    public void SetMark(bool isMarked)
    {
        (_isMarked, _isInLine) = (isMarked, false);
        Anim.Play(isMarked ? "mark_idle" : "unmarked");
        ShowNumber();
    }

    /// <summary>Shows the tile as a part of a line that was already full.</summary>
    public void SetInLine()
    {
        _isInLine = true;
        Anim.Play("mark_bingo", from: 1);
        ShowNumber();
    }

    public void SetCrateGoods(QuillmarGoodsList goods) => ShowGoods(goods, "goods_idle");

    /// <summary>Shows goods that have just landed on the tile.</summary>
    public void SetNewCrateGoods(QuillmarGoodsList goods) => ShowGoods(goods, "goods_enter");

    public void SetMagnet(bool isMagnet, SKColor color)
    {
        SetActive(_magnetAnim, isMagnet);
        if (!isMagnet)
            return;
        _magnetAnim.Play("magnet_idle");
        SetMagnetColor(color);
    }

    /// <summary>Sets the colour of the tile's ring; the tile linked to it has a ring of the same colour.</summary>
    public void SetMagnetColor(SKColor color) =>
        _magnetsGlow.Painter = new TileRingPainter(color.WithAlpha(MagnetAlpha));

    public void SetIce(bool isBlocked)
    {
        SetActive(_iceAnim, isBlocked);
        if (isBlocked)
            _iceAnim.Play("ice_idle");
    }

    public void SetStar(bool isStar) => SetActive(_starAnim, isStar);

    public void DisableBomb() => SetActive(_bombAnim, false);

    public void SetAsReadyForSelection()
    {
        _colliderBtn.Cursor = CursorShape.Hand;
        Anim.Play("readyForSelection", Passing);
    }

    public void SetAsSelectionIdle()
    {
        _colliderBtn.Cursor = null;
        Anim.Play("idle", Passing);
    }

    public void Highlight() => Anim.Play("highlight", Passing);

    public void RemoveHighlight() => SetAsSelectionIdle();

    /// <summary>Puts the checker on the marked tile down once more, so that the player sees which tile it is.</summary>
    public IEnumerator RepeatMark() => Anim.PlaySingleState(MarkEnter);

    /// <summary>Lets the tile of a completed card tremble before it bursts.</summary>
    public IEnumerator Shake() => Anim.PlaySingleState("tile_charge", Passing);

    public void StartBlastAnimation() => Blast(from: 0);

    /// <summary>Shows the tile as one that has already burst.</summary>
    public void SetBlasted() => Blast(from: 1);

    public void DoMagentPulse() => _magnetAnim.Play("magnet_check");

    /// <summary>Shows that a line through the tile has become full. A star on the tile shines and vanishes.</summary>
    public void StartBingoAnimation()
    {
        _isInLine = true;
        Anim.Play("mark_bingo", 0);
        ShowNumber();
        if (!_starAnim.Node.Active)
            return;
        _starAnim.Play("star_shine");
        Timer.Delay(_waitBeforeRemovingStar, RemoveStar);
    }

    private void OnClick() => _tileData.OnClick(_iBingo, _tierIndex, _tileIndex);

    private void RemoveStar()
    {
        if (IsDestroyed)
            return;
        services.PlaySound("bingo_plus_bingo");
        SetStar(false);
    }

    private void Blast(double from)
    {
        foreach (var covered in new[] { _starAnim, _magnetAnim, _iceAnim, _goodsAnim, _bombAnim })
            covered.Node.Active = false;
        (_isMarked, _isInLine) = (true, true);
        Anim.Play("blast", Passing, from);
        ShowNumber();
    }

    private void ShowGoods(QuillmarGoodsList goods, string state)
    {
        if (_iBingo.GetGoodsSprite(goods) is not { } sprite)
            return;
        _goodsSprite.Sprite = sprite;
        SetActive(_goodsAnim, true);
        _goodsAnim.Play(state);
    }

    private void SetActive(Animator overlay, bool isActive)
    {
        overlay.Node.Active = isActive;
        ShowNumber();
    }

    /// <summary>Gives the tile's number a readable colour, and moves it aside when something lies in the tile's corner.</summary>
    private void ShowNumber()
    {
        var things = new[] { _starAnim, _magnetAnim, _goodsAnim, _bombAnim }.Count(overlay => overlay.Node.Active);
        Anim.Play(
            _isInLine ? "number_gold"
                : _isMarked ? "number_marked"
                : _iceAnim.Node.Active ? "number_iced"
                : things > 1 ? "number_crowded"
                : things > 0 ? "number_aside"
                : "number_plain",
            Number
        );
    }
}
