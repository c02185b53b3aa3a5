using System.Collections;
using System.Globalization;
using SkiaSharp;

namespace Kestrune.Client.Features.Bingo;

/// <summary>A ball or a bomb that the cannon has fired into the trough.</summary>
public sealed class BingoCannonTileView : Component
{
    [FromView]
    private readonly Label _ballNumber = null!;

    [FromView]
    private readonly Picture _tileBg = null!;

    private Animator Anim => Node.Get<Animator>()!;

    /// <summary>Shows the number of a ball. A value below 1 shows no number, as for a bomb.</summary>
    public void SetNumber(int number)
    {
        _ballNumber.Text = number.ToString(CultureInfo.InvariantCulture);
        _ballNumber.Node.Active = number > 0;
    }

    public void SetTileSprite(Sprite? sprite) => _tileBg.Sprite = sprite;

    public void PlayEnterAnimation() => Anim.Play("Launch");

    public void PlayImpactAnimation() => Anim.Play("Impact");

    public void PlayExitAnimation() => Anim.Play("Exit");
}

/// <summary>
/// A cannon that fires the drawn balls into the trough before it. They stay there until the next draw, so that the player can
/// look at the numbers again.
/// </summary>
public sealed class BingoCannonMachine : BingoLoungeModuleBase, IBingoDrawnBallsView
{
    /// <summary>What the cannon can shoot.</summary>
    public enum ObjType
    {
        Ball = 0,
        Bomb = 1,
    }

    private const float _betweenBallsDelay = 0.2f;
    private const float _afterCannonExitDelay = 0.3f;
    private const float _ballFlightDuration = 0.36f;

    /// <summary>How high balls fly over those that lie in the trough.</summary>
    private const float Arc = 84;

    private readonly Pool<BingoCannonTileView> _ballPool;
    private readonly List<BingoCannonTileView> _activeBalls = [];

    [FromView]
    private readonly Template _tile = null!;

    [FromView]
    private readonly Node _tilesContainer = null!,
        _spawnPosition = null!;

    [FromView]
    private readonly Animator _cannonAnim = null!;

    public BingoCannonMachine() =>
        _ballPool = new(
            () => _tile.Create<BingoCannonTileView>(_tilesContainer),
            onSpawned: ball => ball.Node.Active = true,
            onDespawned: ball => ball.Node.Active = false
        );

    /// <summary>
    /// The greatest distance from one ball to the next. Many balls lie closer, so that all find room in the trough.
    /// </summary>
    public float spacing { get; set; } = 61;

    public IEnumerator ShowBallsDrawn(IReadOnlyList<int> balls, IReadOnlyList<int> bombs)
    {
        Clear();
        yield return _cannonAnim.PlaySingleState("EnterCannon");
        (ObjType Type, int Number)[] shots =
        [
            .. balls.Select(number => (ObjType.Ball, number)),
            .. bombs.Select(id => (ObjType.Bomb, id)),
        ];
        Random.Shared.Shuffle(shots);
        var size = Math.Min(1, _tilesContainer.Width / (spacing * shots.Length));
        var color = 0;
        foreach (var (index, (type, number)) in shots.Index())
        {
            var place = spacing * size * (index + 0.5f * (1 - shots.Length));
            if (type == ObjType.Ball)
                Fire(
                    number,
                    controller.GetCannonTileSprite(color++ % Math.Max(1, controller.GetCannonTileSpritesAmount()))
                );
            else
                Fire(-1, controller.GetBombSprite(number));
            services.StartRoutine(Fly(_activeBalls[^1], place, size));
            _cannonAnim.Play("Fire");
            yield return Wait.Seconds(_betweenBallsDelay);
        }
        yield return _cannonAnim.PlaySingleState("ExitCannon");
        yield return Wait.Seconds(_afterCannonExitDelay);
    }

    protected override void OnSetModel() { }

    private void Fire(int number, Sprite? sprite)
    {
        var tile = _ballPool.Spawn();
        tile.Node.MoveToFront();
        tile.SetNumber(number);
        tile.SetTileSprite(sprite);
        tile.PlayEnterAnimation();
        _activeBalls.Add(tile);
    }

    private IEnumerator Fly(BingoCannonTileView tile, float place, float size)
    {
        var node = tile.Node;
        node.Scale = new SKPoint(size, size);
        node.Position = new(place, 0);
        var rest = node.LocalPosition;
        node.WorldPosition = _spawnPosition.WorldCenter;
        yield return node.Tween().Jump(rest, Arc, _ballFlightDuration, Ease.Linear);
        services.PlaySound("bingo_receive_tile");
        tile.PlayImpactAnimation();
    }

    private void Clear()
    {
        _activeBalls.ForEach(_ballPool.Despawn);
        _activeBalls.Clear();
    }
}
