using System.Collections;
using SkiaSharp;

namespace Kestrune.Client.Features.Bingo;

/// <summary>The part of a tile that shows how it is hit: a ball, a magnet or a bomb marks it, or only melts its ice.</summary>
public sealed partial class BingoTileView
{
    /// <summary>What a tile can be after a hit.</summary>
    public enum eTileFinalState
    {
        Marked = 0,

        /// <summary>Only the tile's ice has melted.</summary>
        Unblocked = 1,
    }

    /// <summary>What has hit the tile.</summary>
    public enum eTileHitType
    {
        Normal = 0,
        Arrow = 1,
        Magnet = 2,
        Bomb = 3,
        BombPattern = 4,
    }

    private const float _waitBeforeMagnetImpact = 0.2f;
    private const float _waitBetweenBombToPattern = 0.2f;

    public void MarkTile(eTileFinalState finalState, eTileHitType hitType) =>
        Move(MarkTileRoutine(finalState, hitType));

    /// <summary>Melts the tile's ice, and ends when it is gone.</summary>
    public IEnumerator MeltIce()
    {
        yield return _iceAnim.PlaySingleState("ice_melt");
        SetIce(false);
    }

    /// <summary>Lets a magnet land on the tile.</summary>
    public IEnumerator Magnetize(SKColor color)
    {
        SetActive(_magnetAnim, true);
        SetMagnetColor(color);
        _magnetAnim.Play("magnet_enter");
        yield return Wait.Seconds(_waitBeforeMagnetImpact);
        Anim.Play("impact");
    }

    public IEnumerator SetBomb(bool isActive, int id)
    {
        SetActive(_bombAnim, isActive);
        if (!isActive)
            yield break;
        _bombSprite.Sprite = _iBingo.GetBombSprite(id);
        services.PlaySound("bingo_bomb_appearance");
        yield return _bombAnim.PlaySingleState("bomb_enter");
    }

    private IEnumerator MarkTileRoutine(eTileFinalState finalState, eTileHitType hitType)
    {
        // The model has the goods only until the hit has been shown.
        var goods =
            finalState == eTileFinalState.Marked ? _tileData.TryGetTileGoods(_iBingo, _tierIndex, _tileIndex) : null;
        if (hitType == eTileHitType.BombPattern)
        {
            yield return Wait.Seconds(_waitBetweenBombToPattern);
            Move(ExplodeBombPattern());
        }
        else if (hitType == eTileHitType.Bomb)
            Move(ExplodeBomb());
        else if (hitType == eTileHitType.Magnet)
        {
            yield return _magnetAnim.PlaySingleState("magnet_to_mark");
            SetActive(_magnetAnim, false);
        }
        var isAnimated = hitType is not (eTileHitType.Bomb or eTileHitType.BombPattern);
        if (finalState == eTileFinalState.Marked)
            SetTileAsMarked(isAnimated, goods);
        else
            yield return BreakIce(isAnimated);
    }

    private void SetTileAsMarked(bool isAnimated, QuillmarGoodsList? goods)
    {
        if (goods != null && _iBingo.GetBingoCrateDeliverer() is { } deliverer)
            services.StartRoutine(deliverer.DeliverCrateGoods(goods, Node.WorldCenter));
        foreach (var covered in new[] { _magnetAnim, _iceAnim, _goodsAnim })
            covered.Node.Active = false;
        SetMark(true);
        if (isAnimated)
            Anim.Play(MarkEnter);
    }

    private IEnumerator BreakIce(bool isAnimated)
    {
        if (isAnimated)
            yield return _iceAnim.PlaySingleState("ice_crack");
        SetIce(false);
    }

    private IEnumerator ExplodeBomb()
    {
        yield return Explode("bomb_explode");
        _iBingo.onBombExplode.Raise((_tierIndex, _tileIndex));
    }

    private IEnumerator ExplodeBombPattern() => Explode("bomb_pattern");

    private IEnumerator Explode(string state)
    {
        _bombAnim.Node.Active = true;
        services.PlaySound("bingo_bomb_explode");
        yield return _bombAnim.PlaySingleState(state);
        SetActive(_bombAnim, false);
    }
}
