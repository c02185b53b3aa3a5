using System.Collections;

namespace Kestrune.Client.Features.Framework;

/// <summary>
/// A wheel of fortune over a lounge, with as many wedges as there are prizes. What is won stands before it turns:
/// <c>yield return wheel.Open(services, prizes); yield return wheel.StartSpin(index, won);</c>
/// </summary>
public sealed class FeatureWheel : Component, IFeatureWheel
{
    private const int Turns = 4;
    private const double SpinTime = 5;
    private const float PrizeTime = 1;

    private static readonly Ease Ease = Ease.Bezier(0.2f, 0.65f, 0.2f, 1);

    private readonly List<Node> _segments = [];

    [FromView]
    private readonly Node _container = null!;

    [FromView]
    private readonly Panel _wheel = null!;

    [FromView]
    private readonly Template _segment = null!;

    [FromView]
    private readonly Node _double = null!;

    [FromView]
    private readonly Button _startButton = null!;

    private IBaseFeature _baseFeature = null!;

    public Signal OnSpinStart { get; } = new();

    public Signal OnSpinEnd { get; } = new();

    private Animator Anim => Node.Get<Animator>()!;

    /// <param name="baseFeature">Shows the prizes, and plays the skin's sounds.</param>
    /// <param name="goods">A list for each wedge.</param>
    /// <param name="isDoubled">Whatever is won counts twice.</param>
    /// <param name="onClick">Given, the player starts the wheel himself.</param>
    public IEnumerator Open(
        IBaseFeature baseFeature,
        IReadOnlyList<QuillmarGoodsList> goods,
        bool isDoubled = false,
        Action? onClick = null
    )
    {
        _baseFeature = baseFeature;
        _container.Active = true;
        _double.Active = isDoubled;
        _startButton.Node.Active = false;
        ShowWedges(goods);
        _baseFeature.PlaySound("featurewheel enter");
        yield return Anim.PlaySingleState("enter");
        if (onClick == null)
            yield break;
        _startButton.Node.Active = true;
        _startButton.OnClick.RemoveAll();
        _startButton.OnClick.Add(() =>
        {
            _startButton.Node.Active = false;
            onClick();
        });
    }

    public IEnumerator InitWithSpinStart(
        IBaseFeature baseFeature,
        bool isDoubled,
        IReadOnlyList<QuillmarGoodsList> goods,
        int wonIndex,
        QuillmarGoodsList wonGoods
    )
    {
        yield return Open(baseFeature, goods, isDoubled);
        yield return StartSpin(wonIndex, wonGoods);
    }

    /// <summary>Turns to the wedge that the server has chosen, shows what it brought, and closes.</summary>
    public IEnumerator StartSpin(int wonIndex, QuillmarGoodsList wonGoods)
    {
        var index = Math.Clamp(wonIndex, 0, _segments.Count - 1);
        if (index != wonIndex)
            QuillmarLogger.Error(
                $"received invalid index ,not within the range of wheel segements amount ,received index:{wonIndex}"
            );
        var won = _segments[index];
        OnSpinStart.Raise();
        _baseFeature.PlaySound("featurewheel start spin");
        Anim.Play("flipperSpin");
        Anim.Play("lightsSpin");
        yield return _wheel.Node.Tween().Rotate(-(Turns * 360 + won.Rotation), SpinTime, Ease);
        Anim.Play("lightsFinished");
        OnSpinEnd.Raise();
        _baseFeature.PopulateGoods(won.Child("goodsContainer")!, wonGoods, eGoodsPrize.wheel);
        _baseFeature.PlaySound("featurewheel prize collect");
        won.Tween().PunchScale(0.18, 0.7);
        yield return Wait.Seconds(PrizeTime);
        yield return Close();
    }

    public IEnumerator Close()
    {
        yield return Anim.PlaySingleState("exit");
        _container.Active = false;
    }

    private void ShowWedges(IReadOnlyList<QuillmarGoodsList> goods)
    {
        _wheel.Node.Rotation = 0;
        _wheel.Node.DestroyChildren();
        _wheel.Painter = new WheelPainter(goods.Count);
        _segments.Clear();
        for (var i = 0; i < goods.Count; i++)
        {
            var segment = _segment.Create(_wheel.Node);
            segment.Rotation = 360f * i / goods.Count;
            _baseFeature.PopulateGoods(segment.Child("goodsContainer")!, goods[i], eGoodsPrize.wheel);
            _segments.Add(segment);
        }
    }
}
