using System.Collections;

namespace Kestrune.Client.Game;

/// <summary>
/// Shows beside the result of a game what it did for the features. Two rows are shown at a time, in the order of the view, and the
/// next two follow by themselves once the shows of these two are over, unless the pointer is over them. A row that comes late
/// waits for its turn.
/// </summary>
public sealed class SummaryGains : Component, IPointerHover
{
    private const int AtOnce = 2;
    private const double FadeTime = 0.2;

    /// <summary>The seconds for which two rows stay when their shows are over: enough to reach a button that has just come.</summary>
    private const double ReadingTime = 2;

    [FromView]
    private readonly Node _rows = null!;

    [FromView]
    private readonly PageIndicatorView _pages = null!;

    private List<Node> _gains = [];
    private int _page;
    private bool _isPointerOver;
    private Routine? _turning;

    /// <summary>The distance from one feature's row to the next.</summary>
    public float Pitch { get; set; } = 104;

    private int Pages => (_gains.Count + AtOnce - 1) / AtOnce;

    public void OnPointerEnter(PointerEvent e)
    {
        _isPointerOver = true;
        _turning?.Stop();
    }

    public void OnPointerExit(PointerEvent e)
    {
        _isPointerOver = false;
        TurnLater();
    }

    /// <summary>
    /// Whether no feature's row has come or gone since the result appeared. Some come late, once the feature knows what the game
    /// has done for it.
    /// </summary>
    protected override bool Idle => !Node.HasSight || !HasChanged();

    protected override void OnCreate()
    {
        foreach (var row in _rows.Children)
            row.Alpha = 0;
    }

    protected override void OnEnable() => TurnLater();

    protected override void OnUpdate()
    {
        if (Idle)
            return;
        Collect();
        Show(_page < Pages ? _page : 0);
    }

    private static bool IsGain(Node row)
    {
        if (!row.Active)
            return false;
        for (var i = 0; i < row.Children.Count; i++)
            if (row.Children[i].Active && row.Children[i].Get<Panel>() != null)
                return true;
        return false;
    }

    private static bool IsOnShow(Node row) => row.Get<GainShowView>() is { isOnShow: true };

    private bool HasChanged()
    {
        var count = 0;
        for (var i = 0; i < _rows.Children.Count; i++)
        {
            var row = _rows.Children[i];
            if (!IsGain(row))
                continue;
            count++;
            if (!_gains.Contains(row))
                return true;
        }
        return count != _gains.Count;
    }

    private void Collect()
    {
        // If the rows so far didn't keep their places, a late one would push away what the player is reading.
        _gains = [.. _gains.Take((_page + 1) * AtOnce).Union(_rows.Children).Where(IsGain)];
        _pages.Node.Active = Pages > 1;
        _pages.BuildIndicators(Pages, _page);
    }

    private void Show(int page)
    {
        _page = page;
        _pages.currentPage = page;
        for (var i = 0; i < _gains.Count; i++)
        {
            var (row, isShown) = (_gains[i], i / AtOnce == page);
            row.At(0, i % AtOnce * Pitch, row.Width, row.Height);
            row.Hittable = isShown;
            row.Tween().Fade(isShown ? 1 : 0, FadeTime);
        }
        TurnLater();
    }

    private void TurnLater()
    {
        _turning?.Stop();
        if (Pages > 1 && !_isPointerOver)
            _turning = Run(TurnOver());
    }

    private IEnumerator TurnOver()
    {
        yield return Wait.Until(() => Scene.IsWatched && !_gains.Exists(row => row.Hittable && IsOnShow(row)));
        yield return Wait.Seconds(ReadingTime);
        Show((_page + 1) % Pages);
    }
}
