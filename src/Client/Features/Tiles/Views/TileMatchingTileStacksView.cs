using System.Collections;
using SkiaSharp;

namespace Kestrune.Client.Features.Tiles;

/// <summary>The towers from which tiles are drawn. Whichever it is, the next tile is the same, and lies there face up.</summary>
public sealed class TileMatchingTileStacksView : LoungeModule<BaseTileMatchingController>, ITileStacksView
{
    [FromView]
    private readonly TileMatchingTileStacksItemView[] _towers = null!;

    private Routine? _stackRoutine;

    /// <summary>Clicked while the last tile was still on show: drawn from as soon as that is over.</summary>
    private int? _nextStack;

    public SKPoint GetNextTilePosition(int stackIndex) =>
        Find(stackIndex, nameof(GetNextTilePosition))?.nextTilePosition ?? default;

    public void HideNextTile(int stackIndex) => Find(stackIndex, nameof(HideNextTile))?.HideNextTile();

    public IEnumerator DoRestockAnimationRoutine(int stackIndex)
    {
        if (Find(stackIndex, nameof(DoRestockAnimationRoutine)) is not { } tower)
            yield break;
        // One that is cut short has its tile back all the same.
        _stackRoutine?.Stop();
        foreach (var other in _towers)
            if (other != tower)
                other.TurnOver();
        tower.ShowFront();
        yield return _stackRoutine = services.StartRoutine(tower.DoRestockAnimationRoutine());
    }

    protected override void OnModel()
    {
        for (var i = 0; i < _towers.Length; i++)
        {
            var index = i;
            _towers[i].Init(controller, () => OnStackItemClick(index));
        }
        Listen(controller.onPlanChanged, ShowFronts);
        ShowFronts();
        Listen(controller.onInteractableChange, _ => Run(DrawNext()));
        Listen(controller.onErrorMessage, _ => _nextStack = null);
    }

    private void ShowFronts()
    {
        foreach (var tower in _towers)
            tower.ShowFront();
    }

    private void OnStackItemClick(int index)
    {
        _nextStack = controller.isInteractable || controller.isWinOnShow ? null : index;
        controller.TryDrawTile(index);
    }

    /// <summary>Whatever the last tile has led to comes first.</summary>
    private IEnumerator DrawNext()
    {
        yield return null;
        if (!controller.isInteractable || _nextStack is not { } stack)
            yield break;
        _nextStack = null;
        if (!controller.isBarFull && controller.tierState == TileMatchingProgressModel.STATE_PLAYING)
            controller.TryDrawTile(stack);
    }

    private TileMatchingTileStacksItemView? Find(int index, string operation)
    {
        if (_towers.ElementAtOrDefault(index) is { } tower)
            return tower;
        QuillmarLogger.Error($"{GetType().Name} {operation} invalid index:{index}");
        return null;
    }
}

/// <summary>A tower. Its uppermost tile rises under the pointer.</summary>
public sealed class TileMatchingTileStacksItemView : Component, IStateLook
{
    private const float Rise = 5;
    private const double RiseTime = 0.08;

    [FromView]
    private readonly Node _nextTile = null!;

    [FromView]
    private readonly Panel _back = null!;

    [FromView]
    private readonly TileMatchingFrontView _front = null!;

    private ControlState _look;
    private BaseTileMatchingController _controller = null!;

    public SKPoint nextTilePosition => _nextTile.WorldCenter;

    private Animator Anim => Node.Get<Animator>()!;

    public void Init(BaseTileMatchingController controller, Action onClick)
    {
        _controller = controller;
        Node.Get<Button>()!.OnClick.Add(onClick);
        Anim.On("showNext", ShowFront);
    }

    public void HideNextTile() => _nextTile.Alpha = 0;

    /// <summary>Without a word of what comes next, it lies face down.</summary>
    public void ShowFront()
    {
        var next = _controller.progress?.nextTile;
        _back.Node.Active = next == null;
        _front.Node.Active = next != null;
        if (next != null)
            _front.Show(_controller, next);
    }

    /// <summary>Another tile has been drawn elsewhere, and another one comes next.</summary>
    public void TurnOver() => Anim.Play(_front.Node.Active ? "turn" : "idle");

    public IEnumerator DoRestockAnimationRoutine()
    {
        yield return Anim.PlaySingleState("restock");
        Anim.Play("idle");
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
