using System.Collections;

namespace Kestrune.Client.Game;

/// <summary>
/// Shows beside the result of a game what it did for the features: first what can be collected, then the fullest bars. Two rows
/// are shown at a time, and the next two follow by themselves unless the pointer is over them. A row that shows step by step what
/// the game has brought comes before all others until it has done so.
/// </summary>
public sealed class SummaryGains : Component, IPointerHover
{
    private const int AtOnce = 2;
    private const double Turn = 2.5,
        FadeTime = 0.2;

    [FromView]
    private readonly Node _rows = null!;

    [FromView]
    private readonly PageIndicatorView _pages = null!;

    private readonly List<Node> _gains = [];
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

    /// <summary>
    /// How near a feature is to its prize. A button in the place of the bar means that something waits to be collected.
    /// </summary>
    private static float Nearness(Node row) =>
        row.Find<ProgressBar>()?.value ?? (row.Find<Button>() != null ? float.MaxValue : 0);

    private static bool IsOnShow(Node row) => row.Get<IGainShow>() is { isOnShow: true };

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
        _gains.Clear();
        _gains.AddRange(_rows.Children.Where(IsGain).OrderByDescending(IsOnShow).ThenByDescending(Nearness));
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
        yield return Wait.Until(() => Scene.IsWatched && !_gains.Exists(IsOnShow));
        Show((_page + 1) % Pages);
    }
}
