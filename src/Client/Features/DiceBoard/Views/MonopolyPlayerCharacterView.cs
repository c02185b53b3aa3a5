using System.Collections;
using SkiaSharp;

namespace Kestrune.Client.Features.DiceBoard;

/// <summary>The player's token: a pin with the player's picture, whose point stands on a tile.</summary>
public sealed class MonopolyPlayerCharacterView : LoungeModule<BaseMonopolyController>, ICharacter
{
    private const float _regularSingleTileWalkDuration = 0.2f;
    private const float _waitBeforeBanana = 0.2f;
    private const float _bananaWalkDuration = 0.42f;
    private const float _waitBeforeCharacterStartTeleport = 0.15f;
    private const float _waitBeforeCharacterEndTeleport = 0.15f;
    private const float _goodsDeliveryDuration = 0.5f;

    /// <summary>The distance from the middle of a tile to the foot of the token that stands there.</summary>
    private static readonly SKPoint _offsetFromTilePosition = new(0, 15);

    /// <summary>How far a prize stands above the token's foot.</summary>
    private const float GoodsAbove = 132;

    /// <summary>How far a prize stands below the token's foot where there is no room above.</summary>
    private const float GoodsBelow = 62;

    private static readonly Ease _walkEase = Ease.Bezier(0.45f, 0, 0.2f, 1);
    private static readonly Ease _bananaEase = Ease.Bezier(0.3f, 0, 0.1f, 1);

    [FromView]
    private readonly Picture _userImage = null!;

    [FromView]
    private readonly Animator _goodsAnim = null!;

    [FromView]
    private readonly Node _goodsContainer = null!,
        _coins = null!,
        _otherGoods = null!;

    private int _lastTileId;

    private Animator Anim => Node.Get<Animator>()!;

    public IEnumerator MoveCharacter(int tileId, eMoveType moveType) =>
        moveType switch
        {
            eMoveType.banana => Slide(tileId),
            eMoveType.teleport => Teleport(tileId),
            _ => Walk(tileId),
        };

    public IEnumerator OnTileGoodsReceived()
    {
        if (controller.GetTileGoods() is not { } goods)
            yield break;
        services.PopulateGoodsCoinText(_goodsContainer, _coins, _otherGoods, goods, $"{eGoodsPrize.character}");
        var hasRoom = Node.LocalPosition.Y > GoodsAbove;
        _goodsAnim.Node.LocalPosition = new(Node.Width / 2, Node.Height + (hasRoom ? -GoodsAbove : GoodsBelow));
        _goodsAnim.Play("deliver");
        yield return Wait.Seconds(_goodsDeliveryDuration);
    }

    protected override void OnModel()
    {
        Listen(controller.onPlanChanged, UpdateView);
        var isKnown = controller.GetUserImage(picture =>
        {
            if (picture != null)
                _userImage.Sprite = picture;
        });
        if (!isKnown)
            controller.SetUserAvatar(_userImage.Node);
        services.StartRoutine(Begin());
    }

    /// <summary>Places the token a frame later, when the board has created its tiles.</summary>
    private IEnumerator Begin()
    {
        yield return null;
        UpdateView();
    }

    private void UpdateView()
    {
        if (controller.GetBoardView() is not { TilesAmount: > 0 } board)
            return;
        // The token may still be moving in a turn that was broken off, or have vanished on its way to another tile.
        Node.Tween().Kill();
        if (Anim.Layer().State?.Name == "teleportStart")
            Anim.Play("teleportEnd", from: 1);
        Node.LocalPosition = PlaceOf(board, _lastTileId = controller.playerCurrentTile);
    }

    /// <summary>Moves the token forwards to a tile, one tile at a time. The first tile follows the last one.</summary>
    private IEnumerator Walk(int target)
    {
        while (_lastTileId != target && controller.GetBoardView() is { } board)
        {
            _lastTileId = (_lastTileId + 1) % board.TilesAmount;
            Anim.Play("walk");
            yield return this.Tween().MoveLocal(PlaceOf(board, _lastTileId), _regularSingleTileWalkDuration, _walkEase);
            services.PlaySound("monopoly_tile_skip");
            if (_lastTileId != target)
                board.OnTileSkip(_lastTileId);
        }
    }

    private IEnumerator Slide(int target)
    {
        _lastTileId = target;
        yield return Wait.Seconds(_waitBeforeBanana);
        if (controller.GetBoardView() is not { } board)
            yield break;
        Anim.Play("banana");
        services.PlaySound("monopoly_tile_banana");
        yield return this.Tween().MoveLocal(PlaceOf(board, target), _bananaWalkDuration, _bananaEase);
    }

    private IEnumerator Teleport(int target)
    {
        if (controller.GetBoardView() is not { } board)
            yield break;
        if (TryPlay(board.GetTileGoodsAnimator(_lastTileId), "enter"))
            yield return Wait.Seconds(_waitBeforeCharacterStartTeleport);
        yield return Anim.PlaySingleState("teleportStart");
        _lastTileId = target;
        Node.LocalPosition = PlaceOf(board, target);
        if (TryPlay(board.GetTileGoodsAnimator(target), "exit"))
            yield return Wait.Seconds(_waitBeforeCharacterEndTeleport);
        yield return Anim.PlaySingleState("teleportEnd");
    }

    /// <summary>Plays an animation of what lies on a tile.</summary>
    /// <returns>False when there is no such animation.</returns>
    private static bool TryPlay(Animator? goods, string state)
    {
        if (goods?.Has(state) != true)
            return false;
        goods.Play(state);
        return true;
    }

    private SKPoint PlaceOf(IBoardView board, int tileId) =>
        Node.Parent!.FromWorld(board.GetTile(tileId).WorldCenter) + _offsetFromTilePosition;
}
