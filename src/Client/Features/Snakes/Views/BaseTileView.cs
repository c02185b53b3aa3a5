using System.Collections;

namespace Kestrune.Client.Features.Snakes;

/// <summary>
/// The base of the tiles in snakes and ladders. What lies on a tile is a view with the name of the tile's type. The nodes called
/// <c>NC_CULLING</c> are hidden while the tile is out of sight.
/// </summary>
public abstract class BaseTileView : LoungeModule<BaseSnLController>, ICharacterBoardGameTileView
{
    private const string TRANSFORM_NAME_CULLING = "NC_CULLING";

    [FromView("NC_Icon")]
    private readonly Node _tileIcon = null!;

    [FromView("NC_IconTop")]
    private readonly Node _topIcon = null!;

    [FromView("NC_IconBottom")]
    private readonly Node _bottomIcon = null!;

    [FromView("NC_CharacterPosition")]
    private readonly Node _characterPosition = null!;

    [FromView("NC_ContentContainer")]
    private readonly Node _contentContainer = null!;

    /// <summary>The index of the tile on its board; -1 before it is laid out.</summary>
    public int index { get; private set; } = -1;

    public Node tileIcon => _tileIcon;

    public Node topIcon => _topIcon;

    public Node bottomIcon => _bottomIcon;

    public Node characterPositionTransform => _characterPosition;

    public Animator? tileAnimator => Node.Get<Animator>();

    public Animator? contentAnimator => contentInstance?.Get<Animator>();

    public string tileType => tileGood is { Goods.Count: > 0 } goods ? TileTypes.GetTileType(goods) : TileTypes.EMPTY;

    public string movementType => TileTypes.GetMovementType(tileType);

    /// <summary>The goods on the tile. The first one says what the tile does.</summary>
    protected abstract QuillmarGoodsList? tileGood { get; }

    protected Node? contentInstance { get; private set; }

    /// <summary>Whether the tile has a separate animation for a landing that wins nothing.</summary>
    protected abstract bool HasDualTileGoodsAnimation { get; }

    private List<Node> CullingContainers =>
        field ??= [.. new[] { Node, _tileIcon }.Select(part => part.Child(TRANSFORM_NAME_CULLING)).OfType<Node>()];

    /// <summary>Gives the tile its number, and shows what lies on it.</summary>
    public void Init(int number)
    {
        index = number;
        DestroyTileContent();
        if (tileGood is not { } goods || controller.GetTileContentTemplate(goods) is not { } template)
            return;
        try
        {
            contentInstance = template.Create(_contentContainer);
            OnTileContentGenerated(contentInstance, goods);
        }
        catch (Exception error)
        {
            // The other tiles of the board are needed, even if this one can't be shown.
            QuillmarLogger.Error($"GenerateTileContent encountered an error,index{index} with exception:{error}");
        }
    }

    /// <summary>Called when all tiles of the board exist, so that a snake or ladder can be drawn to the tile where it ends.</summary>
    public virtual void OnBoardFinishGenerating(BaseBoardView board) { }

    public virtual void DestroyTileContent()
    {
        contentInstance?.Destroy();
        contentInstance = null;
    }

    public void PlayPassedAnimation() => tileAnimator?.Play("passed", 0);

    public IEnumerator PlayLandAnimation() => tileAnimator.PlaySingleState("land");

    public IEnumerator PlayTileGoodsAnimationCoro(bool wasAwardedGoods)
    {
        var state = HasDualTileGoodsAnimation && !wasAwardedGoods ? "land_no_goods" : "land";
        return contentAnimator.PlaySingleState(state);
    }

    public void PlayTileGoodsAnimation(bool wasAwardedGoods) =>
        services.StartRoutine(PlayTileGoodsAnimationCoro(wasAwardedGoods));

    public void SetCullingState(bool isCulled)
    {
        foreach (var container in CullingContainers)
            container.Active = !isCulled;
    }

    protected override void OnModel() { }

    protected abstract void OnTileContentGenerated(Node content, QuillmarGoodsList goods);
}
