using Kestrune.Client.Game.Art;
using SkiaSharp;

namespace Kestrune.Client.Game;

/// <summary>One checker: its colour, the ring that marks it, and how it is lifted and flies.</summary>
public class CheckerView : BgViewBehaviour, IHandled
{
    /// <summary>The number of different patterns in the material of checkers.</summary>
    private const int Figures = 6;

    private const int AboveTheOthers = 1;

    /// <summary>The drawing order of a hit checker, which comes out from under the one that has hit it.</summary>
    private const int BelowTheHitter = 0;
    private const double CoverTime = 0.15;
    private const float HeldAt = 11;
    private const float RaisedAt = 5;
    private const double LiftTime = 0.09;
    private const float Wriggle = 5;
    private const double WriggleTime = 0.35;

    /// <summary>The opacity of the ring around a checker that is neither raised nor held.</summary>
    private const float FaintRing = 0.5f;

    [FromView("face")]
    private readonly CheckerPicture _checker = null!;

    [FromView(Optional = true)]
    private readonly Node? _rollOverChecker = null;

    private int _figure;
    private bool _isTravelling;
    private bool _isHit;
    private bool _isRaised;
    private bool _isHeld;

    public CheckerKind kind { get; set; }

    public BgColor color { get; private set; } = BgColor.NoOwner;

    /// <summary>The scale of the checker that the next tap will move.</summary>
    public float highlightedDoubleTapScale { get; set; } = 1.2f;

    public float originalCheckerScale { get; set; } = 1;

    public void SetColor(BgColor value)
    {
        color = value;
        UpdateColor();
    }

    public void UpdateColor()
    {
        if (color == BgColor.NoOwner)
            return;
        if (_figure == 0)
            _figure = 1 + (Node.Index + (Node.Parent?.Parent?.Index ?? 0)) % Figures;
        var stone = BoardLook.Current.OfColor(color);
        if (kind == CheckerKind.Bearoff)
            _checker.ShowEdge(stone);
        else
            _checker.Show(stone, _figure);
        SetHighlight(false);
        SetDoubleTapHighlight(false);
    }

    public void SetHighlight(bool isOn)
    {
        if (_rollOverChecker == null)
            return;
        _rollOverChecker.Active = isOn;
        _rollOverChecker.Alpha = _isRaised || _isHeld ? 1 : FaintRing;
    }

    /// <summary>Raises the checker that the next tap will move, or lets it down again.</summary>
    public void SetDoubleTapHighlight(bool isOn)
    {
        if (_isRaised == isOn)
            return;
        _isRaised = isOn;
        SetHighlight(isOn);
        if (!_isTravelling)
            GoTo(isOn ? RaisedAt : 0, isOn ? highlightedDoubleTapScale : originalCheckerScale);
        var board = Node.FindAbove<BoardView>();
        if (isOn)
            board?.SetCheckerAsAboveAllOtherCheckers(this);
        else
            board?.RemoveCheckerAboveAllOther();
    }

    /// <summary>Sets whether the checker is drawn above the others, so that it can cross them.</summary>
    public void SetAbove(bool isOn) =>
        Node.SortingOrder =
            _isTravelling && _isHit ? BelowTheHitter
            : isOn || _isTravelling ? AboveTheOthers
            : null;

    void IHandled.Lift()
    {
        _isTravelling = false;
        _isHeld = true;
        GoTo(HeldAt, originalCheckerScale);
    }

    void IHandled.Travel(float way, double seconds, bool isReplaced, double delay)
    {
        _isHeld = false;
        if (kind == CheckerKind.Bearoff)
            return;
        _isTravelling = true;
        _isHit = Node.FindAbove<BarSingleView>() != null;
        SetHighlight(false);
        SetAbove(true);
        var (from, size) = (_checker.Lift, _checker.Node.Scale.X);
        var top = Math.Max(from, Math.Min(HeldAt, way * 0.12f));
        LieStill();
        _checker
            .Tween()
            .Number(
                0,
                1,
                seconds,
                time =>
                {
                    _checker.Lift = CheckerFlight.Height((float)time, from, top);
                    Resize(size + (originalCheckerScale - size) * (float)time);
                    _checker.Tilt = isReplaced ? CheckerFlight.Tilt((float)time) : 1;
                }
            )
            .After(delay)
            .OnDone(Land);
    }

    void IHandled.Refuse()
    {
        if (_isTravelling || _isHeld)
            return;
        _checker
            .Tween()
            .Number(
                0,
                1,
                WriggleTime,
                share =>
                    _checker.Node.Offset = new SKPoint(
                        Wriggle * (float)((1 - share) * Math.Sin(share * 6 * Math.PI)),
                        0
                    )
            );
    }

    protected override void OnAdded()
    {
        base.OnAdded();
        UpdateColor();
    }

    /// <summary>Does nothing, since a checker has nothing to clean up.</summary>
    protected override void OnDestroy() { }

    private void Land()
    {
        _isTravelling = false;
        if (Node.Parent is { Children.Count: 1 })
            Scene.After(CoverTime, Uncover);
        else
            Uncover();
    }

    private void Uncover()
    {
        if (!IsDestroyed && !_isRaised && !_isHeld)
            SetAbove(false);
    }

    private void GoTo(float lift, float size)
    {
        var (fromLift, fromSize) = (_checker.Lift, _checker.Node.Scale.X);
        LieStill();
        _checker
            .Tween()
            .Number(
                0,
                1,
                LiftTime,
                share =>
                {
                    _checker.Lift = fromLift + (lift - fromLift) * (float)share;
                    Resize(fromSize + (size - fromSize) * (float)share);
                },
                Ease.OutQuad
            );
    }

    private void LieStill()
    {
        _checker.Tween().Kill();
        _checker.Node.Offset = default;
    }

    /// <summary>
    /// Scales only the face of the checker, since the layout of a stack ends all motion of the checker's own node.
    /// </summary>
    private void Resize(float size) => _checker.Node.Scale = new SKPoint(size, size);
}
