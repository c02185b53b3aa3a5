using System.Collections;

namespace Kestrune.Client.Features.DiceBoard;

/// <summary>The loop of tiles on the dice board, which the skin's view <c>tiles</c> lays out.</summary>
public sealed class MonopolyBoardView : LoungeModule<BaseMonopolyController>, IBoardView
{
    /// <summary>The animation layer of the "go" tile that shows points earned in passing.</summary>
    private const int Go = 1;

    /// <summary>The animation layer that turns the tiles gold while prizes count twice.</summary>
    private const int Gold = 2;

    private const float _waitBeforeDoubleEffect = 0.25f;
    private const float _waitBetweenDoubleEffect = 0.04f;

    private readonly List<Tile> _tilesInOrder = [];
    private readonly List<Action> _onPostMove = [];

    [FromView]
    private readonly Node _tiles = null!;

    private Routine? _doubling;

    public int TilesAmount => _tilesInOrder.Count;

    public Node GetTile(int tileId) => (Find(tileId) ?? _tilesInOrder[0]).Place;

    public Animator? GetTileGoodsAnimator(int tileId) => Find(tileId)?.Goods;

    public void OnTileSkip(int tileId)
    {
        if (Find(tileId) is not { } tile)
            return;
        tile.Anim.Play("passed");
        if (controller.GetTileType(tileId) != eTileType.go)
            return;
        tile.Anim.Play("go await delivery", Go);
        _onPostMove.Add(() =>
        {
            tile.Anim.Play("go off", Go);
            controller.onGoBarParticleRequest.Raise(false);
        });
    }

    public IEnumerator OnTileLand(int tileId, eTileType tileType)
    {
        if (Find(tileId) is { } tile)
        {
            yield return tile.Anim.PlaySingleState("land");
            if (tileType == eTileType.go)
                controller.onGoBarParticleRequest.Raise(true);
            else if (tileType is not (eTileType.teleport or eTileType.prison))
                yield return TileGoodsActivationRoutine(tileId);
        }
        EndMove();
    }

    public IEnumerator TileGoodsActivationRoutine(int tileId)
    {
        if (GetTileGoodsAnimator(tileId) is { } goods)
            yield return goods.PlaySingleState("land");
    }

    protected override void OnModel()
    {
        Listen(controller.onPlanChanged, UpdateView);
        // In a turn that was broken off, the token never lands.
        Listen(controller.onTurnEnd, EndMove);
        Listen(controller.onDoublePrizeStart, () => _doubling = services.StartRoutine(TurnGold()));
        Listen(controller.onDoublePrizeTimerEnd, () => SetGold("double off"));
        foreach (var place in controller.GetTilesTemplate()?.Create(_tiles).Children ?? [])
            _tilesInOrder.Add(new(place));
        UpdateView();
    }

    /// <summary>Lets the points for passing the "go" tile fly to the go bar, if the token has passed that tile.</summary>
    private void EndMove()
    {
        foreach (var callback in _onPostMove)
            callback();
        _onPostMove.Clear();
    }

    private void UpdateView()
    {
        for (var id = 0; id < _tilesInOrder.Count; id++)
            _tilesInOrder[id].Lay(controller.GetTileGoodsTemplate(id));
        SetGold(controller.isDoublePrizeActive ? "double idle" : "off");
    }

    private Tile? Find(int tileId) => tileId >= 0 && tileId < _tilesInOrder.Count ? _tilesInOrder[tileId] : null;

    private void SetGold(string state)
    {
        _doubling?.Stop();
        foreach (var tile in _tilesInOrder)
            tile.Anim.Play(state, Gold);
    }

    /// <summary>Turns the tiles gold, one after the other along the loop.</summary>
    private IEnumerator TurnGold()
    {
        yield return Wait.Seconds(_waitBeforeDoubleEffect);
        foreach (var tile in _tilesInOrder)
        {
            tile.Anim.Play("double", Gold);
            services.PlaySound("monopoly_double_tile");
            yield return Wait.Seconds(_waitBetweenDoubleEffect);
        }
    }

    /// <summary>A tile of the loop, and what lies on it.</summary>
    private sealed class Tile(Node place)
    {
        private Template? _laid;

        /// <summary>The field of the tile, on which the token can stand.</summary>
        public Node Place { get; } = place.Children[0].Children[0];

        public Animator Anim { get; } = place.Get<Animator>()!;

        public Animator? Goods { get; private set; }

        /// <summary>Replaces what lies on the tile; null leaves the tile empty.</summary>
        public void Lay(Template? goods)
        {
            if (goods == _laid)
                return;
            Goods?.Node.Destroy();
            _laid = goods;
            Goods = goods?.Create(Place).Get<Animator>();
        }
    }
}
