using SkiaSharp;

namespace Kestrune.Client.Features.Snakes;

/// <summary>
/// A tile of snakes and ladders, with the snake or ladder that leads from it to another tile, or the exit of its teleport.
/// </summary>
public class SnLTileView : BaseTileView
{
    private const string TRANSFORM_NAME_SCALED_IMAGE = "NC_ScaledImage";
    private const string TRANSFORM_NAME_SNAKE_START = "NC_SnakeStart";
    private const string TRANSFORM_NAME_EXIT = "NC_Exit";
    private const string TRANSFORM_NAME_CONTENT_QUANTITY = "NC_ContentQuantity";

    /// <summary>The number of straight pieces that make up the token's way along a snake.</summary>
    private const int RoutePoints = 40;

    /// <summary>The tile's snake or ladder, or the exit of its teleport, which lies over all tiles.</summary>
    private Node? _link;

    private Func<SKPoint[]>? _route;

    /// <summary>
    /// The points of the token's way down the tile's snake, in the scene; null for a tile without a winding snake.
    /// </summary>
    public IReadOnlyList<SKPoint>? Route => _route?.Invoke();

    protected override QuillmarGoodsList? tileGood => controller.GetRegularTileType(index);

    /// <summary>Whether the tile writes the quantity of its good, if that is more than 1.</summary>
    protected virtual bool showsQuantity => false;

    protected override bool HasDualTileGoodsAnimation => tileType is TileTypes.RANDOM_GOOD or TileTypes.EXCLUSIVE_STAGE;

    public override void OnBoardFinishGenerating(BaseBoardView board)
    {
        if (
            tileType is not (TileTypes.SNAKE or TileTypes.LADDER or TileTypes.ONE_WAY_TELEPORT)
            || !board.TryGetTile((int)tileGood!.Goods[0].Quantity, out var target)
        )
            return;
        // Snakes, and also teleports, have several looks that take turns.
        var look = Enumerable
            .Range(0, index)
            .Count(other => board.TryGetTile(other, out var tile) && tile.tileType == tileType);
        if (tileType == TileTypes.ONE_WAY_TELEPORT)
            LayExit(board, target, look);
        else if (contentInstance?.Descendant(TRANSFORM_NAME_SCALED_IMAGE) is { } image)
        {
            _link = image;
            image.MoveTo(board.links);
            if (tileType == TileTypes.LADDER)
                Stretch(image, target.bottomIcon, topIcon);
            else
                LaySnake(image, target, look);
        }
    }

    public override void DestroyTileContent()
    {
        _link?.Destroy();
        _link = null;
        _route = null;
        base.DestroyTileContent();
    }

    protected override void OnTileContentGenerated(Node content, QuillmarGoodsList goods)
    {
        var good = goods.Goods[0];
        if (tileType == TileTypes.REAL_GOOD)
        {
            if (content.Descendant("NC_MainImage")?.Get<Picture>() is { } picture)
                picture.Sprite = controller.GetTileRealGoodSprite(goods);
            // The names of packs end with a number, which the animation's states leave out.
            var kind = good.GoodName.TrimEnd("0123456789".ToCharArray());
            if (contentAnimator?.Has(kind) == true)
                contentAnimator.Play(kind);
        }
        if (content.Descendant(TRANSFORM_NAME_CONTENT_QUANTITY) is not { } quantity)
            return;
        quantity.Active = showsQuantity && good.Quantity > 1;
        if (quantity.Find<Label>(includeInactive: true) is { } text)
            text.Text = Currency.Short(good.Quantity);
        else
            QuillmarLogger.Error($"no quantity text found for good of type {good.TypeCode}");
    }

    private void LaySnake(Node image, ICharacterBoardGameTileView target, int look)
    {
        PlayLook(image, look);
        Stretch(image, bottomIcon, target.topIcon);
        if (image.Get<Panel>()?.Painter is not SnakePainter snake)
            return;
        var curve = new SnakeCurve(image.Height, snake.Side);
        _route = () =>
            [
                .. Enumerable
                    .Range(0, RoutePoints + 1)
                    .Select(step => curve.At(step / (float)RoutePoints))
                    .Select(point => image.ToWorld.MapPoint(point + new SKPoint(image.Width / 2, 0))),
            ];
        if (image.Child(TRANSFORM_NAME_SNAKE_START) is not { } head)
            return;
        head.Rotation = curve.HeadTurn;
        if (head.Get<SnakeEyes>() is { } eyes)
            eyes.Target = controller.GetCharacterView()?.characterTransform;
    }

    /// <summary>Stretches a picture so that its upper edge lies at one node and its lower edge at the other.</summary>
    private static void Stretch(Node image, Node top, Node bottom)
    {
        var ground = image.Parent!;
        var (from, to) = (ground.FromWorld(top.WorldCenter), ground.FromWorld(bottom.WorldCenter));
        var way = to - from;
        image.AnchorMin = image.AnchorMax = SKPoint.Empty;
        image.Pivot = new(0.5f, 0);
        image.SizeDelta = new(image.Width, way.Length);
        image.LocalPosition = from;
        image.Rotation = -MathF.Atan2(way.X, way.Y) * 180 / MathF.PI;
    }

    private void LayExit(BaseBoardView board, ICharacterBoardGameTileView target, int look)
    {
        if (contentInstance?.Descendant(TRANSFORM_NAME_EXIT) is not { } exit)
        {
            QuillmarLogger.Error("Missing transforms ");
            return;
        }
        PlayLook(contentInstance, look);
        PlayLook(exit, look);
        _link = exit;
        exit.MoveTo(board.links);
        exit.WorldPosition = target.characterPositionTransform.WorldCenter;
    }

    /// <summary>Plays the state <c>look 0</c>, <c>look 1</c> or so on. Numbers beyond the last state start again at 0.</summary>
    private static void PlayLook(Node thing, int look)
    {
        if (thing.Get<Animator>() is not { } animator)
            return;
        var looks = 0;
        while (animator.Has($"look {looks}"))
            looks++;
        if (looks > 0)
            animator.Play($"look {look % looks}");
    }
}

/// <summary>A tile of the exclusive stage.</summary>
public sealed class SnLTileExclusiveView : SnLTileView
{
    protected override QuillmarGoodsList? tileGood => controller.GetExclusiveTileType(index);

    protected override bool showsQuantity => true;
}
