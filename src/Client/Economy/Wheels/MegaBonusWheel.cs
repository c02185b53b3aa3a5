namespace Kestrune.Client.Economy;

/// <summary>The prize wheel for hourly bonuses and purchases. The prize is decided before the wheel turns.</summary>
public sealed class MegaBonusWheel : Component
{
    private const double TurnsExponent = Math.PI / 4;

    /// <summary>The index of the wedge for each prize, in the order in which the server lists the prizes.</summary>
    public static readonly int[] Places = [0, 3, 6, 7, 10, 4, 9, 1, 11, 5, 2, 8];

    /// <summary>The index of the prize for each wedge of the wheel that multiplies a purchase.</summary>
    public static readonly int[] MultiplierPlaces = [0, 3, 6, 8, 4, 1, 9, 5, 2, 7];

    private static readonly Ease Ease = Ease.Bezier(0.2f, 0.65f, 0.2f, 1);

    [FromView]
    private readonly MegaBonusWheelSegment[] _wheelSegmentViews = null!;

    [FromView]
    private readonly Node _wheel = null!;

    [FromView(Optional = true)]
    private readonly Node? _pulse = null;

    private WheelType _wheelType;
    private MegaBonusWheelSegment? _stoppingSegment;

    /// <summary>
    /// The kinds of the prize wheel: the free one after some hourly bonuses, the one that sells another turn, the one in a
    /// message, and the one that multiplies a purchase.
    /// </summary>
    public enum WheelType
    {
        MEGABONUS_WHEEL_TYPE = 0,
        PREMIUM_WHEEL_TYPE = 1,
        PO_WHEEL_TYPE = 2,
        MGAP = 3,
    }

    /// <summary>The text that follows each amount on the wheel, such as "x".</summary>
    public string rightAddition { get; set; } = "";

    public string leftAddition { get; set; } = "";

    public CurrencyFormat currFormat { get; set; } = CurrencyFormat.LONG_NO_DECIMAL;

    /// <summary>The seconds for which the wheel turns.</summary>
    public float timeToSpin { get; set; } = 5;

    private static WheelForMoneyModel Model => Bg.M.wheel;

    public void Initialize(WheelType wheelType)
    {
        _wheelType = wheelType;
        if (wheelType == WheelType.PO_WHEEL_TYPE)
            ShowGoods(Model.wheelForMoneySegmentsMatrixPo ?? []);
        else
            ShowNumbers(
                wheelType switch
                {
                    WheelType.PREMIUM_WHEEL_TYPE => Model.wheelForMoneySegmentsMatrix ?? [],
                    WheelType.MGAP => Model.multiplyersWheelSegmentsMatrix?.ConvertAll(wedge => wedge.factor) ?? [],
                    _ => Bg.M.bonus.megaBonusSegmentsMatrix?.ConvertAll(wedge => wedge[0]) ?? [],
                }
            );
        if (wheelType is WheelType.PREMIUM_WHEEL_TYPE or WheelType.PO_WHEEL_TYPE)
            foreach (var segment in _wheelSegmentViews)
                segment.FadeIn();
        if (_pulse != null)
            _pulse.Active = true;
    }

    /// <summary>
    /// Sets the wedge at which the wheel will stop. On the free wheel, that is the wedge with the drawn amount, whatever
    /// the index.
    /// </summary>
    public void SetStopSegemnt(int index)
    {
        _stoppingSegment = _wheelType switch
        {
            WheelType.MEGABONUS_WHEEL_TYPE => Array.Find(
                _wheelSegmentViews,
                segment => (long)segment.value == Bg.M.bonus.megaBonusChipsAmount
            ),
            WheelType.MGAP => _wheelSegmentViews.GetOrDefault(Array.IndexOf(MultiplierPlaces, index)),
            _ => _wheelSegmentViews.GetOrDefault(Places.GetOrDefault(index)),
        };
    }

    /// <summary>The value of the wedge at which the wheel stops; 0 before one is chosen.</summary>
    public float result => _stoppingSegment?.value ?? 0;

    /// <summary>
    /// Turns the wheel to the chosen wedge, and calls back when it has stopped. Without a chosen wedge, it calls back at
    /// once.
    /// </summary>
    public void Spin(Action onComplete)
    {
        if (_stoppingSegment == null)
        {
            onComplete();
            return;
        }
        Bg.C.sound.PlaySfx("WHEEL_FOR_MONEY_SPIN_1");
        _wheel.Rotation = 0;
        var animator = Node.Get<Animator>()!;
        animator.Play("flipperSpin");
        animator.Play("megawheel_spin");
        if (_pulse != null)
            _pulse.Active = false;
        var turns = Math.Ceiling(Math.Pow(timeToSpin, TurnsExponent));
        var angle = (_stoppingSegment.Node.Rotation % 360 + 360) % 360;
        _wheel
            .Tween()
            .Rotate(-(turns * 360 + angle), timeToSpin, Ease)
            .OnDone(() =>
            {
                animator.Play("megawheel_finished");
                onComplete();
            });
    }

    private void ShowNumbers(List<float> values)
    {
        var best = values.Count == 0 ? 0 : MathF.Truncate(values.Max());
        for (var i = 0; i < Math.Min(values.Count, _wheelSegmentViews.Length); i++)
            _wheelSegmentViews[values.Count == Places.Length ? Places[i] : i]
                .Initialize(
                    values[i],
                    rightAddition,
                    leftAddition,
                    currFormat,
                    isGolden: _wheelType != WheelType.MGAP && values[i] == best
                );
    }

    private void ShowGoods(List<QuillmarGoodsList> goods)
    {
        var best = goods.Count == 0 ? 0 : goods.Max(list => list.GetGoodsCoinsValue());
        for (var i = 0; i < Math.Min(goods.Count, Places.Length); i++)
            _wheelSegmentViews[Places[i]]
                .Initialize(
                    goods[i],
                    rightAddition,
                    leftAddition,
                    currFormat,
                    isGolden: goods[i].GetGoodsCoinsValue() == best
                );
    }
}
