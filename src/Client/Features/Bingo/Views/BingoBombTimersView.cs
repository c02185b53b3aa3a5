using System.Collections;

namespace Kestrune.Client.Features.Bingo;

/// <summary>Shows a clock for each bomb that can still go off, whichever card it lies on.</summary>
public sealed class BingoBombTimersView : BingoLoungeModuleBase
{
    /// <summary>The most clocks in a row. They shrink when there is too little room for them.</summary>
    private const int Columns = 2;

    private readonly Dictionary<(int TierIndex, int TileIndex), BombTimerView> _objects = [];

    [FromView]
    private readonly Template _template = null!;

    [FromView]
    private readonly Node _itemsContainer = null!;

    protected override void OnSetModel()
    {
        Listen(controller.onDrawBallFinished, UpdateItems);
        Listen(controller.onWaitingToCollectChange, _ => UpdateItems());
        Listen(controller.onBombExplode, OnBombExplode);
        UpdateItems();
    }

    protected override void OnPlanChanged()
    {
        RemoveAll(_itemsContainer);
        _objects.Clear();
        UpdateItems();
    }

    private void UpdateItems()
    {
        // Clocks whose time is up vanish by themselves.
        foreach (var key in _objects.Keys.ToArray())
            if (controller.GetTierState(key.TierIndex) != BingoTierModel.STATE_IN_PROGRESS)
                Remove(key);
        for (var tier = 0; tier < controller.tierCount; tier++)
            foreach (var bomb in controller.GetTier(tier)!.liveBombs)
                CreateItem((tier, bomb.index), bomb);
        Arrange();
    }

    private void CreateItem((int, int) key, BombedTile bomb)
    {
        if (_objects.ContainsKey(key))
            return;
        var item = _template.Create<BombTimerView>(_itemsContainer);
        _objects.Add(key, item);
        item.Init(bomb, controller, () => Remove(key));
    }

    private void OnBombExplode((int, int) key)
    {
        if (_objects.TryGetValue(key, out var item))
            services.StartRoutine(Explode());

        IEnumerator Explode()
        {
            yield return item.ExplodeBomb();
            Remove(key);
        }
    }

    private void Remove((int, int) key)
    {
        if (!_objects.Remove(key, out var item) || item.IsDestroyed)
            return;
        item.Node.Detach();
        item.Node.Destroy();
        Arrange();
    }

    private void Arrange()
    {
        var items = _itemsContainer.Children;
        var (width, height) = (_itemsContainer.Width, _itemsContainer.Height);
        var (columns, rows) = (Math.Min(items.Count, Columns), (items.Count + Columns - 1) / Columns);
        for (var i = 0; i < items.Count; i++)
        {
            var size = Math.Min(1, Math.Min(width / columns / items[i].Width, height / rows / items[i].Height));
            items[i].Scale = new(size, size);
            items[i].LocalPosition = new(
                (i % Columns + 0.5f) * items[i].Width * size,
                height / 2 + (i / Columns + 0.5f - rows / 2f) * items[i].Height * size
            );
        }
    }
}

/// <summary>A clock that shows how long a bomb can still go off.</summary>
public sealed class BombTimerView : Component
{
    private const int _finalTickingDuration = 10;
    private const int _tickSoundDuration = 2;

    private readonly FeatureTimer _timer = new();

    [FromView]
    private readonly Label _timerTxt = null!;

    [FromView]
    private readonly Picture _icon = null!;

    private BaseBingoController _iBingo = null!;
    private BombedTile _bombedTile = null!;
    private Action _onEnd = null!;
    private Routine? _timerTickSound;
    private bool _isUsed;

    /// <summary>Whether the last ten seconds of the bomb have begun.</summary>
    public bool isReadyToExplode { get; private set; }

    private Animator Anim => Node.Get<Animator>()!;

    private IBaseFeature Services => _iBingo.baseFeature;

    /// <param name="bomb">The bomb, whose time must not be over.</param>
    /// <param name="bingo">The controller to which the bomb belongs.</param>
    /// <param name="onEnd">Called when the clock has run out, after its animation.</param>
    public void Init(BombedTile bomb, BaseBingoController bingo, Action onEnd)
    {
        (_bombedTile, _iBingo, _onEnd) = (bomb, bingo, onEnd);
        _icon.Sprite = bingo.GetBombSprite(bomb.id);
        _timer.onPlanTimerUpdate.Add(UpdateTimerText);
        _timer.onPlanTimerEnd.Add(OnTimeOver);
        _timer.StartTimer(bomb.endDate);
    }

    /// <summary>Lets the clock vanish when its bomb has gone off.</summary>
    public IEnumerator ExplodeBomb()
    {
        _isUsed = true;
        Stop();
        yield return Anim.PlaySingleState("BingoBombTimer_Use");
    }

    protected override void OnDestroy() => Stop();

    private void UpdateTimerText(int remainingSeconds)
    {
        if (remainingSeconds < 1)
            return;
        if (remainingSeconds <= _finalTickingDuration && !isReadyToExplode)
        {
            isReadyToExplode = true;
            Anim.Play("BingoBombTimer_Ending");
            _timerTickSound = Services.StartRoutine(PlayTimerSound());
        }
        _timerTxt.Text = DateUtils.TwoUnits(remainingSeconds).Large;
    }

    private IEnumerator PlayTimerSound()
    {
        for (var i = 0; i < _finalTickingDuration / _tickSoundDuration; i++)
        {
            Services.PlaySound("bingo_bomb_timer");
            yield return Wait.RealSeconds(_tickSoundDuration);
        }
    }

    private void OnTimeOver()
    {
        Stop();
        Services.StartRoutine(EndBombWithoutUse());
    }

    private IEnumerator EndBombWithoutUse()
    {
        // A draw that is still being shown may have set the bomb off in time.
        yield return Wait.Until(() => _iBingo.isInteractable || _isUsed);
        if (_isUsed || IsDestroyed)
            yield break;
        _iBingo.DisableBomb(_bombedTile.tierIndex, _bombedTile.index);
        yield return Anim.PlaySingleState("BingoBombTimer_End");
        _onEnd();
    }

    private void Stop()
    {
        _timer.RemoveTimer();
        if (_timerTickSound != null)
            Services.StopRoutine(_timerTickSound);
        _timerTickSound = null;
    }
}
