using SkiaSharp;

namespace Kestrune.Client.Lobby;

/// <summary>
/// Says what is special about a table. When there is more than one thing to say, one slides in after the other; a
/// promotion that ends also shows how long it still runs.
/// </summary>
public class TableBadge : BgViewBehaviour
{
    public const int NO_BADGE = 0;
    public const int NEW_BADGE = 1;
    public const int TURBO_BADGE = 2;
    public const int OPEN_TO_ALL_BADGE = 3;
    public const int OPEN_AT_LEVEL_BADGE = 4;
    public const int DOUBLE_XP_BADGE = 5;
    public const int TRIPLE_XP_BADGE = 6;
    public const int CONTEST_BADGE = 7;
    public const int DYNAMIC_TEXT_BADGE = 8;
    public const int XMAS_BADGE = 9;
    public const int EXTRA_XP_25_BADGE = 10;
    public const int EXTRA_XP_50_BADGE = 11;
    public const int EXTRA_XP_75_BADGE = 12;
    public const int HALLOWEEN_BADGE = 13;

    private const float AnimDuration = 0.5f;
    private const float HoldDuration = 5;

    /// <summary>Holds a node for each thing to say.</summary>
    [FromView]
    private readonly Node _animContainer = null!;

    [FromView]
    private readonly Node _badgeProto = null!,
        _timeProto = null!;

    private TableModel? _tableData;
    private TextField? _timerTxt;
    private Timer? _timer;
    private Sequence? _turn;

    /// <summary>The promotion has ended.</summary>
    public Signal<TableBadge> onBadgeTimerComplete { get; } = new();

    public void SetModel(TableModel table)
    {
        _tableData = table;
        if (isAddedToHierarchy)
            Restart();
    }

    public int GetBadgeSecondsLeft() => (int)(_tableData?.promotionTimeLeft ?? 0);

    public string GetTimerText() => Dates.ConvertToHHMMSS(Math.Max(0, GetBadgeSecondsLeft()));

    /// <summary>Rests while nobody can see it.</summary>
    public void ToggleBadgeAnimationPauseState(bool play)
    {
        if (!play)
        {
            _turn?.Pause();
            StopTimer();
            return;
        }
        _turn?.Resume();
        StartTimer();
    }

    protected override void OnAdded()
    {
        base.OnAdded();
        Restart();
    }

    protected override void OnRemoved()
    {
        base.OnRemoved();
        StopBadgeAnimation();
    }

    private void Restart()
    {
        StopBadgeAnimation();
        UpdateLayers();
        foreach (var layer in _animContainer.Children)
            layer.Active = false;
        Animate(0);
        StartTimer();
    }

    private void StopBadgeAnimation()
    {
        _turn?.Kill();
        _turn = null;
        StopTimer();
    }

    private void UpdateLayers()
    {
        _animContainer.DestroyChildren();
        _timerTxt = null;
        foreach (var id in _tableData?.badgeIdsArr ?? [])
            AddLayer(id, _tableData!);
        if (_tableData is not { promotionIsActive: true })
            return;
        _timerTxt = _timeProto.CreateAnother(_animContainer).Find<TextField>(includeInactive: true)!;
        _timerTxt.text = GetTimerText();
    }

    private void AddLayer(int id, TableModel table)
    {
        var layer = _badgeProto.CreateAnother(_animContainer);
        var icon = layer.Find<Picture>(includeInactive: true)!;
        icon.Node.Active = id != DYNAMIC_TEXT_BADGE;
        var text = layer.Find<TextField>(includeInactive: true)!;
        if (id == DYNAMIC_TEXT_BADGE)
        {
            text.text = table.promoText ?? "";
            return;
        }
        icon.Sprite = Bg.assets.content.Sprite($"badge_{id}");
        text.SetTextMapping($"table badge {id}", id == OPEN_AT_LEVEL_BADGE ? [table.level] : []);
    }

    private void Animate(int index)
    {
        var layers = _animContainer.Children;
        if (layers.Count == 0)
            return;
        var layer = layers[index];
        layer.Active = true;
        // The layers fill the badge, so that they stand aside by its width.
        var width = _animContainer.Width;
        if (layers.Count == 1)
        {
            layer.Shift = default;
            return;
        }
        _turn = this.Tween().Sequence();
        _turn
            .Append(Slide(width, 0, Ease.InCubic))
            .Wait(HoldDuration)
            .Append(Slide(0, -width, Ease.OutCubic))
            .Call(() =>
            {
                layer.Active = false;
                Animate((index + 1) % layers.Count);
            });

        Tween Slide(float from, float to, Ease ease) =>
            this.Tween().Number(from, to, AnimDuration, x => layer.Shift = new SKPoint((float)x, 0), ease);
    }

    private void StartTimer()
    {
        if (_timer == null && GetBadgeSecondsLeft() is > 0 and var seconds)
            _timer = new Timer(1, seconds, OnTimerComplete, OnTimerUpdate).Start();
    }

    private void StopTimer() => Timer.Dispose(ref _timer);

    private void OnTimerUpdate()
    {
        if (_timerTxt != null)
            _timerTxt.text = GetTimerText();
    }

    private void OnTimerComplete()
    {
        OnTimerUpdate();
        onBadgeTimerComplete.Raise(this);
    }
}
