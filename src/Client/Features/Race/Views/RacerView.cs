using System.Collections;

namespace Kestrune.Client.Features.Race;

/// <summary>
/// A lane of the race: a boat with its racer, the racer's items, and the prize for the place. The boat sails from where the
/// player last saw it.
/// </summary>
public sealed class RacerView : Component
{
    private const float _minXPosition = 258;
    private const float _maxXPosition = 906;

    /// <summary>The horizontal place of a boat that has crossed the finish.</summary>
    private const float _finishedPosition = 1062;
    private const float BesideFinished = 1169;
    private const float LongestWake = 190;
    private const float BowToFoam = 40;

    /// <summary>The seconds in which a boat sails from the start to the finish.</summary>
    private const float _fullMoveTime = 2.6f;
    private const float _fullMoveCrossFinishLineTime = 3.2f;
    private const float ShortestMoveTime = 0.9f;
    private const float _timeBeforeRacerStartsMoving = 0.2f;
    private const float _timeAfterRacerReachedTarget = 0.3f;
    private const double RockingTime = 2.4;

    /// <summary>The degrees by which a boat leans to either side while it rocks.</summary>
    private const float Lean = 1.5f;

    private static readonly Ease _moveCurve = Ease.Bezier(0.45f, 0, 0.2f, 1);

    /// <summary>The colours of the sails, by lanes. The first are the player's.</summary>
    private static readonly Shades[] Sails =
    [
        "#7ff0c6, #1fa576",
        "#ff9a84, #cf4a39",
        "#ffe08a, #eda02b",
        "#d7b4ff, #8a4fd8",
        "#a9d6ff, #3b7fd6",
    ];

    [FromView]
    private readonly Node _ship = null!,
        _boat = null!,
        _prize = null!,
        _goodsContainer = null!,
        _otherGoods = null!,
        _item = null!;

    [FromView]
    private readonly Panel _hull = null!,
        _wake = null!;

    [FromView]
    private readonly Picture _medalImage = null!,
        _itemImage = null!;

    [FromView]
    private readonly Label _nameText = null!,
        _amountText = null!,
        _coinsText = null!;

    [FromView]
    private readonly AvatarView _racerImage = null!;

    private BaseRaceEvolutionController? _iRace;
    private int _index;
    private BoatPainter _look = new();

    private bool IsRacerTheUser => _index == BaseRaceEvolutionController.USER_INDEX;

    /// <summary>Whether the boat reaches the finish and has won a prize.</summary>
    private bool CrossFinishLine => _iRace!.GetRacerProgression(_index) >= 1 && _iRace.RacerGoods(_index) != null;

    /// <summary>The seconds for which the boat sails to its new place.</summary>
    public float MoveTime =>
        Math.Max(
            ShortestMoveTime,
            Math.Abs(_iRace!.GetRacerProgression(_index) - _iRace.GetRacerPreviousProgression(_index))
                * (CrossFinishLine ? _fullMoveCrossFinishLineTime : _fullMoveTime)
        );

    /// <summary>Shows an empty boat, which waits for a racer.</summary>
    public void InitEmpty(int index)
    {
        _index = index;
        _hull.Painter = _look = new() { Sail = Sails[index % Sails.Length], Own = IsRacerTheUser };
        _wake.Painter = new WakePainter();
        _racerImage.Node.Active = _item.Active = _prize.Active = false;
        (_nameText.Text, _amountText.Text) = ("", "");
        SetX(_minXPosition);
        Rock();
    }

    public void Init(BaseRaceEvolutionController controller, int index)
    {
        InitEmpty(index);
        _iRace = controller;
        var racer = controller.TryGetRacer(index)!;
        _racerImage.Node.Active = _item.Active = true;
        if (IsRacerTheUser)
        {
            controller.loungeHost.SetUserAvatar(_racerImage);
            _nameText.TextStyle = Bg.assets.content.Value<TextStyle>("race-own-name");
        }
        else
            _racerImage.SetModel(racer.facebookId, racer.avatarId);
        _nameText.Text = racer.name;
        _itemImage.Sprite = controller.itemSprite;
        ShowAmount(controller.GetRacerPreviousBalance(index));
        var start = controller.GetRacerPreviousProgression(index);
        SetX(XAt(start, start >= 1 && CrossFinishLine));
        ShowFinish(start >= 1);
    }

    /// <summary>The seconds that the boat's whole movement takes; 0 for a boat that stays where it is.</summary>
    public float GetTotalEstimatedMoveTime() =>
        _iRace!.RacerMovedFromLastView(_index)
            ? _timeBeforeRacerStartsMoving + MoveTime + _timeAfterRacerReachedTarget
            : 0;

    public IEnumerator MoveRacer()
    {
        if (!_iRace!.RacerMovedFromLastView(_index))
            yield break;
        var services = _iRace.baseFeature;
        if (IsRacerTheUser)
            services.PlaySound(RaceEvolutionLounge.SOUND_RACER_IN_PROGRESS, loop: true);
        try
        {
            yield return _boat.Tween().Rotate(-3, _timeBeforeRacerStartsMoving);
            ShowCount();
            var target = XAt(_iRace.GetRacerProgression(_index), CrossFinishLine);
            yield return _ship.Tween().Number(_ship.Position.X, target, MoveTime, x => SetX((float)x), _moveCurve);
        }
        finally
        {
            if (IsRacerTheUser)
                services.StopSound(RaceEvolutionLounge.SOUND_RACER_IN_PROGRESS);
        }
        ShowFinish(CrossFinishLine);
        if (IsRacerTheUser && CrossFinishLine)
            services.PlaySound(RaceEvolutionLounge.SOUND_RACER_FINISH_LINE);
        yield return _boat.Tween().Rotate(0, _timeAfterRacerReachedTarget);
        Rock();
    }

    /// <summary>Called when all boats have stopped: shows the medal and the prize, if the racer's place has a prize.</summary>
    public void UpdatePostMovingViews()
    {
        var goods = _iRace!.RacerGoods(_index);
        _prize.Active = goods != null;
        if (goods == null)
            return;
        _medalImage.Sprite = _iRace.GetRaceMedal(_iRace.GetRacerPosition(_index));
        _goodsContainer.Active = !CrossFinishLine;
        if (CrossFinishLine)
            _prize.Position = new(BesideFinished, _prize.Position.Y);
        ShowGoods(goods);
        _prize.Tween().Scale(1, 0.26, Ease.OutBack, from: 0.4);
    }

    private void ShowGoods(QuillmarGoodsList goods)
    {
        var others = new QuillmarGoodsList(goods.Goods.Where(good => good is not GoodCoins));
        _coinsText.Text = Currency.Short(goods.GetGoodsCoinsValue());
        _coinsText.Node.Active = goods.GetGoodsCoinsValue() > 0;
        _otherGoods.Active = others.Goods.Count > 0;
        if (_otherGoods.Active)
            _iRace!.baseFeature.PopulateGoods(_otherGoods, others, "goods location racer");
    }

    private static float XAt(float progression, bool crossFinishLine) =>
        _minXPosition + progression * ((crossFinishLine ? _finishedPosition : _maxXPosition) - _minXPosition);

    private void SetX(float x)
    {
        _ship.Position = new(x, _ship.Position.Y);
        var (wake, end) = (_wake.Node, x - BowToFoam);
        var length = Math.Min(LongestWake, end - TrackPainter.Jetty);
        wake.At(end - length, wake.Position.Y - wake.Height / 2, length, wake.Height);
    }

    private void ShowFinish(bool hasFinished) => _hull.Painter = _look = _look with { Finished = hasFinished };

    private void ShowCount()
    {
        var (from, to) = (_iRace!.GetRacerPreviousBalance(_index), _iRace.GetRacerBalance(_index));
        _amountText.Tween().Number(from, to, MoveTime, amount => ShowAmount((int)Math.Round(amount)), _moveCurve);
    }

    private void ShowAmount(int amount) => _amountText.Text = Currency.Short(amount);

    /// <summary>Lets the boat rock, not in step with the others.</summary>
    private void Rock()
    {
        _boat.Tween().Kill();
        // The ends of the boat move along an arc, in steps of at most a quarter of a pixel.
        var arc = Math.Max(_boat.Width, _boat.Height) * 2 * Lean * MathF.PI / 180;
        _boat
            .Tween()
            .Rotate(Lean, RockingTime / 2, Ease.InOutSine.InSteps(4 * arc * Scene.PixelsPerUnit), from: -Lean)
            .Loop(yoyo: true)
            .After(_index * RockingTime / 5);
    }
}
