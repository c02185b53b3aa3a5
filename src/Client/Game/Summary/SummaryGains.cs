using System.Collections;

namespace Kestrune.Client.Game;

/// <summary>
/// Shows beside the result of a game what it did for the features. Two rows are shown at a time, and the next two follow by
/// themselves unless the pointer is over them. Rows that show step by step what the game has brought come first, and stay until
/// they have done so.
/// </summary>
public sealed class SummaryGains : Component, IPointerHover
{
    private const int AtOnce = 2;
    private const double Turn = 1.7,
        FadeTime = 0.2;

    /// <summary>The seconds for which two rows can still be read when nothing moves in them any more.</summary>
    private const double ReadingTime = 0.8;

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
    /// Whether no feature's row has come or gone. Some come late, once the feature knows what the game has done for it.
    /// </summary>
    protected override bool Idle => !HasChanged();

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
        Show(0);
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
        // A row that has begun its show keeps its place before those that come later.
        _gains = [.. _gains.Union(_rows.Children).Where(IsGain).OrderByDescending(IsOnShow)];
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
        yield return Wait.Seconds(Turn);
        yield return Wait.Until(() => Scene.IsWatched && !_gains.Exists(row => row.Hittable && IsOnShow(row)));
        yield return Wait.Seconds(ReadingTime);
        Show((_page + 1) % Pages);
    }
}
