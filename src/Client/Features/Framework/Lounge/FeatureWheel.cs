/*
 * Runs a wheel of prizes through routines that the caller has to yield in order: an Init overload,
 * then StartSpin. Both overloads lead to Open, which builds the wedges with a callback that fills
 * each one, and plays the entrance. StartSpin relies on the wedges and the feature that Open has
 * stored, turns the chosen wedge to the top position, shows the won goods there and ends with
 * Close. Hide can cut in at any moment and skips the exit animation.
 */
using System.Collections;

namespace Kestrune.Client.Features.Framework;

/// <summary>
/// A wheel of fortune over a lounge, with a wedge for each prize. It turns to the prize that the server has chosen: <c>yield
/// return wheel.Init(services, isDoubled, prizes); yield return wheel.StartSpin(index, won);</c>
/// </summary>
public sealed class FeatureWheel : Component, IFeatureWheel
{
    private const int numberOfSpins = 4;
    private const double spinDuration = 5;
    private const float _waitAfterGoodsDelivery = 1;

    /// <summary>The distance of the prizes from the hub.</summary>
    private const float PrizeRadius = 180;
    private const float MostWidth = 140;

    private static readonly Ease Ease = Ease.Bezier(0.2f, 0.65f, 0.2f, 1);

    /// <summary>
    /// The wedges in the order of the prizes, so that a won index finds the wedge that was filled
    /// with the same index.
    /// </summary>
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

    /// <summary>
    /// Set when the routine of Open runs, not when Init is merely called, since an iterator's body
    /// starts with its first step.
    /// </summary>
    private IBaseFeature _baseFeature = null!;

    public Signal OnSpinStart { get; } = new();

    public Signal OnSpinEnd { get; } = new();

    public bool isOpen => _container.Active;

    private Animator Anim => Node.Get<Animator>()!;

    public IEnumerator Init(
        IBaseFeature baseFeature,
        bool isDoubled,
        IReadOnlyList<QuillmarGoodsList> goods,
        Action? onClick = null
    ) => Open(baseFeature, isDoubled, goods.Count, (place, i) => ShowPrize(place, goods[i]), onClick);

    public IEnumerator Init(
        IBaseFeature baseFeature,
        bool isDoubled,
        IReadOnlyList<Sprite> sprites,
        Action? onClick = null
    ) =>
        Open(
            baseFeature,
            isDoubled,
            sprites.Count,
            (place, i) => new Node("picture", place).Stretch().Add(new Picture { Sprite = sprites[i] }),
            onClick
        );

    public IEnumerator StartSpin(int wonIndex, QuillmarGoodsList wonGoods)
    {
        // Closing here keeps a wheel that was opened with an empty list from staying over the
        // lounge.
        if (_segments.Count == 0)
        {
            QuillmarLogger.Error("a wheel without wedges can't turn");
            yield return Close();
            yield break;
        }
        // An index out of range still gives the player a full spin: with 8 wedges, 9 stops at
        // wedge 7, which then shows the goods in wonGoods.
        var index = Math.Clamp(wonIndex, 0, _segments.Count - 1);
        if (index != wonIndex)
            QuillmarLogger.Error(
                $"received invalid index ,not within the range of wheel segements amount ,received index:{wonIndex}"
            );
        var won = _segments[index];
        OnSpinStart.Raise();
        _baseFeature.PlaySound("featurewheel_start_spin");
        Anim.Play("flipperSpin");
        Anim.Play("lightsSpin");
        // Drawn as one picture, the wheel turns smoothly; drawing each prize anew would take longer.
        _wheel.Node.Get<Still>()!.Enabled = true;
        // Turning back by the wedge's own angle brings it to where wedge 0 stood at the start,
        // after four whole turns. With 8 wedges, index 2 lies at 90 degrees, so the wheel turns to
        // -1530, and 90 - 1530 = -1440 is four turns exactly.
        yield return _wheel.Node.Tween().Rotate(-(numberOfSpins * 360 + won.Rotation), spinDuration, Ease);
        _wheel.Node.Get<Still>()!.Enabled = false;
        Anim.Play("lightsFinished");
        OnSpinEnd.Raise();
        ShowPrize(won.Child("goodsContainer")!, wonGoods);
        _baseFeature.PlaySound("featurewheel_prize_collect");
        won.Tween().PunchScale(0.18, 0.7);
        yield return Wait.Seconds(_waitAfterGoodsDelivery);
        yield return Close();
    }

    public IEnumerator Close()
    {
        yield return Anim.PlaySingleState("exit");
        _container.Active = false;
    }

    public void Hide()
    {
        // A routine that is broken off may call this from its finally block when the wheel's node
        // is already gone.
        if (IsDestroyed)
            return;
        _wheel.Node.Tween().Kill();
        // A spin that is cut short never reaches its own line that turns the still picture off.
        _wheel.Node.Get<Still>()!.Enabled = _container.Active = false;
    }

    private IEnumerator Open(
        IBaseFeature baseFeature,
        bool isDoubled,
        int count,
        Action<Node, int> fill,
        Action? onClick
    )
    {
        _baseFeature = baseFeature;
        yield return PrizeAmount.WaitUntilRead();
        _container.Active = true;
        _double.Active = isDoubled;
        _startButton.Node.Active = false;
        ShowWedges(count, fill);
        _baseFeature.PlaySound("featurewheel_enter");
        yield return Anim.PlaySingleState("enter");
        if (onClick == null)
            yield break;
        _startButton.Node.Active = true;
        // The button outlives an opening, so the handler of the last one has to go, or a click
        // would call both.
        _startButton.OnClick.RemoveAll();
        _startButton.OnClick.Add(() =>
        {
            _startButton.Node.Active = false;
            onClick();
        });
    }

    /// <summary>Shows a prize with a dark amount: neither gold nor ivory could be read on the wedges.</summary>
    private void ShowPrize(Node place, QuillmarGoodsList goods)
    {
        _baseFeature.PopulateGoods(place, goods, eGoodsPrize.wheel);
        // The labels are looked up after the goods have been put in place, so that those of the
        // new goods are found.
        foreach (var amount in place.FindAll<Label>())
            amount.TextStyle = Bg.assets.content.Value<TextStyle>("ink-strong");
    }

    private void ShowWedges(int count, Action<Node, int> fill)
    {
        // The last spin left the wheel at its final angle, and the next one turns to an absolute
        // angle, so it has to start from 0.
        _wheel.Node.Rotation = 0;
        _wheel.Node.DestroyChildren();
        _wheel.Painter = new WheelPainter(count);
        _segments.Clear();
        for (var i = 0; i < count; i++)
        {
            var segment = _segment.Create(_wheel.Node);
            segment.Rotation = 360f * i / count;
            var place = segment.Child("goodsContainer")!;
            // Fewer wedges are wider, and have room for larger prizes.
            var width = Math.Min(MostWidth, 2 * PrizeRadius * MathF.Tan(MathF.PI / count) * 0.86f);
            // The height follows the width, so the place keeps its proportions. With 8 wedges the
            // width is about 128; with 6 it would be about 179 and is cut to 140.
            place.Size = new(width, width * place.Height / place.Width);
            fill(place, i);
            _segments.Add(segment);
        }
    }
}
