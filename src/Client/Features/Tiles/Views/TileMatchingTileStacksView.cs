using System.Collections;
using SkiaSharp;

namespace Kestrune.Client.Features.Tiles;

/// <summary>
/// The towers from which tiles are drawn. Whichever the player clicks, the tile comes from the one in the middle.
/// </summary>
public sealed class TileMatchingTileStacksView : LoungeModule<BaseTileMatchingController>, ITileStacksView
{
    private const double SlideTime = 0.24;

    [FromView]
    private readonly TileMatchingTileStacksItemView[] _towers = null!;

    /// <summary>The tile that slides from another tower to the one in the middle.</summary>
    [FromView]
    private readonly Node _coming = null!;

    private TileMatchingTileStacksItemView _open = null!;

    private Routine? _stackRoutine;

    public int? FindStack(SKPoint at) =>
        Array.FindIndex(_towers, tower => tower.Node.WorldBounds.Contains(at)) is >= 0 and var index ? index : null;

    public SKPoint GetNextTilePosition(int stackIndex) =>
        Find(stackIndex, nameof(GetNextTilePosition)) == null ? default : _open.nextTilePosition;

    public void HideNextTile(int stackIndex)
    {
        if (Find(stackIndex, nameof(HideNextTile)) != null)
            _open.HideNextTile();
    }

    public IEnumerator DoRestockAnimationRoutine(int stackIndex)
    {
        if (Find(stackIndex, nameof(DoRestockAnimationRoutine)) is not { } tower)
            yield break;
        _stackRoutine?.Stop();
        _open.HideNextTile();
        yield return _stackRoutine = services.StartRoutine(Restock(tower));
    }

    protected override void OnModel()
    {
        _open = Array.Find(_towers, tower => tower.isOpen)!;
        for (var i = 0; i < _towers.Length; i++)
        {
            var index = i;
            _towers[i].Init(controller, () => controller.TryDrawTile(index));
        }
        Listen(controller.onPlanChanged, _open.ShowFront);
        _open.ShowFront();
    }

    /// <summary>
    /// Lets a tower's uppermost tile slide to the tower in the middle and turn over there. If the player has drawn from the
    /// middle itself, only the next tile below is turned over.
    /// </summary>
    private IEnumerator Restock(TileMatchingTileStacksItemView tower)
    {
        try
        {
            if (tower != _open)
            {
                tower.Restock();
                _coming.Active = true;
                _coming.Tween().Scale(_open.tileSize / tower.tileSize, SlideTime, Ease.OutCubic, from: 1);
                yield return _coming
                    .Tween()
                    .MoveWorld(_open.nextTilePosition, SlideTime, Ease.OutCubic, from: tower.nextTilePosition);
            }
        }
        finally
        {
            // If the animation was broken off, the tower in the middle would otherwise stay without its uppermost tile.
            _coming.Tween().Kill();
            _coming.Active = false;
            _open.ShowFront();
        }
        yield return _open.TurnOver();
    }

    private TileMatchingTileStacksItemView? Find(int index, string operation)
    {
        if (_towers.ElementAtOrDefault(index) is { } tower)
            return tower;
        QuillmarLogger.Error($"{GetType().Name} {operation} invalid index:{index}");
        return null;
    }
}

/// <summary>A tower of tiles, whose uppermost tile rises under the pointer.</summary>
public sealed class TileMatchingTileStacksItemView : Component, IStateLook
{
    private const float Rise = 5;
    private const double RiseTime = 0.08;

    [FromView]
    private readonly Node _nextTile = null!;

    [FromView]
    private readonly Panel _back = null!;

    /// <summary>The front of the uppermost tile; null except in the tower in the middle.</summary>
    [FromView(Optional = true)]
    private readonly TileMatchingFrontView? _front = null;

    private ControlState _look;
    private BaseTileMatchingController _controller = null!;

    public bool isOpen => _front != null;

    public SKPoint nextTilePosition => _nextTile.WorldCenter;

    public float tileSize => _nextTile.Width;

    private Animator Anim => Node.Get<Animator>()!;

    public void Init(BaseTileMatchingController controller, Action onClick)
    {
        _controller = controller;
        Node.Get<Button>()!.OnClick.Add(onClick);
        if (isOpen)
            Anim.On("showNext", () => Show(_controller.progress?.nextTile));
    }

    public void HideNextTile() => _nextTile.Alpha = 0;

    public void Restock() => Anim.Play("restock");

    /// <summary>Shows the tile that the player will draw next, face down if the server keeps it secret.</summary>
    public void ShowFront()
    {
        Anim.Play("idle");
        Show(_controller.progress?.nextTile);
    }

    /// <summary>Turns the uppermost tile face up, unless the server keeps it secret.</summary>
    public IEnumerator TurnOver()
    {
        Show(null);
        if (_controller.progress?.nextTile != null)
            yield return Anim.PlaySingleState("turn");
    }

    private void Show(TileMatchingTileModel? tile)
    {
        _back.Node.Active = tile == null;
        _front!.Node.Active = tile != null;
        if (tile != null)
            _front.Show(_controller, tile);
    }

    void IStateLook.Show(ControlState state)
    {
        if (_look == state)
            return;
        _look = state;
        ((IStateLook)_back).Show(state);
        var rise =
            state.HasFlag(ControlState.Pressed) ? Rise
            : state.HasFlag(ControlState.Over) ? -Rise
            : 0;
        _nextTile.Tween().Kill();
        _nextTile.Tween().MoveY(_nextTile.Height / 2 + rise, RiseTime);
    }
}
