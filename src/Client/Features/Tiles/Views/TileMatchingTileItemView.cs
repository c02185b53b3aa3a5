using System.Collections;
using SkiaSharp;

namespace Kestrune.Client.Features.Tiles;

/// <summary>A place of the bar, and the tile in it. Only the tile moves; the place stays where it is.</summary>
public sealed class TileMatchingTileItemView : Component
{
    /// <summary>The index of the animation layer that moves the tile. Layer 0 changes how the tile looks.</summary>
    private const int TRANSITIONS = 1;

    [FromView]
    private readonly Node _moveContainer = null!;

    [FromView]
    private readonly TileMatchingFrontView _front = null!;

    [FromView]
    private readonly Button _btn = null!;

    private BaseTileMatchingController _controller = null!;
    private SKPoint _rest;

    /// <summary>How often the tile has changed, so that an outdated animation doesn't remove a newer tile.</summary>
    private int _turn;

    public TileMatchingTileModel tileData { get; private set; } = new();

    /// <summary>Where a tile in this place lies, in the coordinates of the scene.</summary>
    public SKPoint position => Node.ToWorld.MapPoint(new SKPoint(Node.Width / 2, _moveContainer.Height / 2));

    public SKPoint starsPosition => _front.starsPosition;

    private Animator Anim => Node.Get<Animator>()!;

    public void Init(BaseTileMatchingController controller)
    {
        _controller = controller;
        _rest = _moveContainer.Position;
        Anim.KeepStateOnDisable(true);
        SetSelectable(false);
    }

    public void Initialize(TileMatchingTileModel tile, Action onClick)
    {
        StopMoving();
        SetSelectable(false);
        SetupTileData(tile);
        _btn.OnClick.RemoveAll();
        _btn.OnClick.Add(onClick);
    }

    /// <summary>Shows the tile lying in this place, or the place without a tile.</summary>
    public void SetupTileData(TileMatchingTileModel tile)
    {
        UpdateTileData(tile);
        PlayIdleAnimation();
    }

    public void TurnOnSelection()
    {
        SetSelectable(true);
        Anim.Play("selection");
    }

    public void TurnOffSelection()
    {
        SetSelectable(false);
        PlayIdleAnimation();
    }

    /// <summary>
    /// Lets the tile fly here from a tower or a booster's button, and turns it face up on its way unless it already is.
    /// </summary>
    public IEnumerator DrawTileMovement(SKPoint from, double seconds, Ease ease, bool isOpen)
    {
        // The tile would otherwise fly below its neighbours.
        Node.MoveToFront();
        Anim.Play(isOpen ? "draw_open_tile" : "draw_tile", TRANSITIONS);
        return SlideFrom(from, seconds, ease);
    }

    /// <summary>Lets the tile slide here from another point of the scene.</summary>
    public IEnumerator SlideFrom(SKPoint from, double seconds, Ease ease)
    {
        StopMoving();
        _moveContainer.WorldPosition = from;
        yield return _moveContainer.Tween().Move(_rest, seconds, ease);
    }

    /// <summary>Lets the tile fly to another node, and leaves the place empty.</summary>
    public IEnumerator FlyAway(Node target, double seconds, Ease ease)
    {
        var turn = _turn;
        Node.MoveToFront();
        _moveContainer.Tween().Scale(0.45, seconds, Ease.InQuad);
        yield return _moveContainer.Tween().MoveWorld(target.WorldCenter, seconds, ease);
        ResetDataToEmpty(turn);
    }

    public IEnumerator RevealTwin(TileMatchingTileModel tile, double secondsBefore, double secondsAfter)
    {
        Anim.Play("twin_reveal");
        yield return Wait.Seconds(secondsBefore);
        UpdateTileData(tile);
        yield return Wait.Seconds(secondsAfter);
    }

    public IEnumerator PlayDisappearAnimation() => Leave("disappear");

    public IEnumerator PlayMiniJackpotDisppearAnimation() => Leave("disappear_minijackpot");

    public IEnumerator PlayHammerBreakAnimation() => Leave("hammer_break");

    public IEnumerator PlayFailurFallAnimation() => Leave("failur_fall", TRANSITIONS);

    public void ResetDataToEmpty() => SetupTileData(new());

    private IEnumerator Leave(string state, int layer = 0)
    {
        var turn = _turn;
        yield return Anim.PlaySingleState(state, layer);
        ResetDataToEmpty(turn);
    }

    private void ResetDataToEmpty(int turn)
    {
        if (turn == _turn && !IsDestroyed)
            ResetDataToEmpty();
    }

    private void UpdateTileData(TileMatchingTileModel tile)
    {
        _turn++;
        tileData = tile;
        _front.Show(_controller, tile);
    }

    private void PlayIdleAnimation()
    {
        Anim.Play("rest", TRANSITIONS);
        Anim.Play(tileData.isEmpty ? "idle_off" : "idle_on");
    }

    private void StopMoving()
    {
        _moveContainer.Tween().Kill();
        (_moveContainer.Position, _moveContainer.Scale) = (_rest, new(1, 1));
    }

    private void SetSelectable(bool value) => _btn.Node.Active = value;
}
