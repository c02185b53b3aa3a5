using System.Collections;
using SkiaSharp;

namespace Kestrune.Client.Features.Framework;

/// <summary>
/// Lets finds fly into the tray, one after the other. One that the player could still lose by taking back a step waits for the
/// end of the turn that has brought it.
/// </summary>
public sealed class FindsFlight : BgViewBehaviour
{
    private const double Seconds = 0.6;

    /// <summary>The greatest number of equal finds that fly one by one. More of them fly as one.</summary>
    private const int Most = 4;

    /// <summary>How high the flight rises above a straight line.</summary>
    private const float Rise = 46;

    /// <summary>How far the pictures of the trail lag behind the find, as parts of the way, the last one first.</summary>
    private static readonly double[] Trail = [.13, .095, .06, .03];

    /// <summary>The finds that haven't landed yet, each with the number of the turn in which it was sent.</summary>
    private readonly Queue<(Find Find, int Turn)> _waiting = [];

    private bool _isFlying;
    private Node? _air;

    /// <summary>Lets a find fly into the tray, after those that were sent before it.</summary>
    public void Send(Find find)
    {
        _waiting.Enqueue((find, Bg.M.game.globalTurnsCount));
        if (!_isFlying && IsLive)
            Run(Fly());
    }

    protected override void OnAdded()
    {
        base.OnAdded();
        listeners.Add(Bg.M.game, nameof(GameModel.onGameEnd), Stop);
    }

    protected override void OnRemoved()
    {
        base.OnRemoved();
        Stop();
    }

    /// <summary>Ends all flights when the game ends. What they carry counts as arrived.</summary>
    private void Stop()
    {
        StopRoutines();
        _air?.Destroy();
        _isFlying = false;
        while (_waiting.TryDequeue(out var next))
        {
            next.Find.Token?.Destroy();
            next.Find.Landed?.Invoke();
        }
    }

    private IEnumerator Fly()
    {
        _isFlying = true;
        while (_waiting.TryPeek(out var next))
        {
            var (find, turn) = next;
            yield return Wait.While(() =>
                !find.IsCertain && Bg.M.game.isPlayersTurn && Bg.M.game.globalTurnsCount == turn
            );
            var (flights, each) = find.Count > Most ? (1, find.Count) : (find.Count, 1);
            for (var i = 0; i < flights; i++)
            {
                if (i == flights - 1)
                    find.Token?.Destroy();
                yield return Run(Fly(find, each));
            }
            _waiting.Dequeue();
            find.Landed?.Invoke();
        }
        _isFlying = false;
    }

    private IEnumerator Fly(Find find, int count)
    {
        var air = _air = new Node("find", Bg.V.gameEffectsLayer) { Hittable = false }.Stretch();
        var item = Bg.assets.content.Template("features/find")!;
        var pieces = Trail.Select((late, index) => (late, Create(index))).Append((0, Create(Trail.Length))).ToArray();
        if (count > 1)
            pieces[^1].Item2.Descendant("count")!.Get<Label>()!.Text = $"x{count}";
        var end = find.To.WorldCenter;
        yield return air.Tween().Number(0, 1, Seconds, Show);
        air.Destroy();

        Node Create(int index)
        {
            var piece = item.Create(air);
            piece.Descendant("icon")!.Get<Picture>()!.Sprite = find.Icon;
            var isFirst = index == Trail.Length;
            piece.Alpha = isFirst ? 1 : .1f + index * .09f;
            var size = isFirst ? 1 : .7f + index * .04f;
            piece.Scale = new(size, size);
            return piece;
        }

        void Show(double way)
        {
            foreach (var (late, piece) in pieces)
            {
                var at = Math.Max(0, way - late);
                piece.WorldPosition = new SKPoint(
                    (float)(find.From.X + (end.X - find.From.X) * at),
                    (float)(find.From.Y + (end.Y - find.From.Y) * at - Math.Sin(Math.PI * at) * Rise)
                );
            }
        }
    }
}
