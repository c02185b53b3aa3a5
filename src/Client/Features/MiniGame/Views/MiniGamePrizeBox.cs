using System.Collections;
using SkiaSharp;

namespace Kestrune.Client.Features.MiniGame;

/// <summary>A chest of the mini-game. The other chests open after the chosen one, unless that one ends the run.</summary>
public sealed class MiniGamePrizeBox : Component
{
    /// <summary>The seconds in which the content of a chest flies to the player's prizes.</summary>
    public const float FlightTime = 0.7f;
    private const float _openSelectedDuration = 1.2f;
    private const float _openDuration = 0.35f;
    private const double EntranceTime = 0.3;
    private const double RiseTime = 0.5;
    private const float Dull = 0.7f;

    [FromView]
    private readonly Panel _body = null!;

    [FromView]
    private readonly Button _button = null!;

    /// <summary>The sand in which the chest lies before a run.</summary>
    [FromView]
    private readonly Node _buried = null!;

    [FromView]
    private readonly Node _goodsGroup = null!,
        _glow = null!,
        _skipText = null!;

    [FromView]
    private readonly Picture _mark = null!;

    private MiniGamesController _games = null!;
    private QuillmarGoodsList _goods = new();

    public void Init(MiniGamesController games, Action<MiniGamePrizeBox> select)
    {
        _games = games;
        _body.Painter = new ChestPainter();
        _mark.Node.Active = _glow.Active = false;
        _button.OnClick.Add(() => select(this));
    }

    /// <summary>Lets the chest rise out of the sand, so that the player can choose it.</summary>
    public void Rise(double delay) => Move(isBuried: false, delay);

    /// <param name="delay">The seconds after which the chest sinks; null when it lies in the sand already.</param>
    public void Bury(double? delay)
    {
        // The chests lie in front of the buttons that begin a run, and would otherwise take their clicks.
        _button.Node.Active = false;
        Move(isBuried: true, delay);
    }

    private void Move(bool isBuried, double? delay)
    {
        var (body, sand) = (_body.Node, _buried.Child("sand")!);
        var (up, down) = (body.Position, body.Position + new SKPoint(0, _buried.Height));
        var (place, cover) = isBuried ? (down, 1) : (up, 0);
        if (delay is not { } seconds)
        {
            (body.Position, sand.Alpha) = (place, cover);
            return;
        }
        (body.Position, sand.Alpha) = (isBuried ? up : down, 1 - cover);
        body.Tween().Move(place, RiseTime, Ease.InOutCubic).After(seconds);
        sand.Tween().Fade(cover, RiseTime).After(seconds);
    }

    /// <summary>Opens the chest, and ends when the player has seen what it holds.</summary>
    public IEnumerator ShowBox(QuillmarGoodsList goods, bool isSelected, bool isJackpot)
    {
        _goods = goods;
        _button.Interactable = false;
        var services = _games.baseFeature;
        if (isSelected)
        {
            services.PlaySound("chest shake");
            yield return _body.Node.Tween().Shake(5, 0.5);
        }
        services.PlaySound(
            !isSelected ? "chest open quick"
            : goods.IsFakeFailItem() ? "chest open bomb"
            : "chest open prize"
        );
        _body.Painter = new ChestPainter { Open = true };
        _glow.Active = isSelected && !goods.IsFakeFailItem();
        ShowContent(isJackpot);
        if (!isSelected)
            Node.Get<Dusk>()!.Light = Dull;
        yield return Wait.Seconds(isSelected ? _openSelectedDuration : _openDuration);
    }

    /// <summary>Lets the goods in the chest, if there are any, fly to the player's prizes.</summary>
    public IEnumerator AddToInventory(Node inventory)
    {
        if (_goods.Marker() != null || _goods.Goods.Count == 0)
            yield break;
        _games.baseFeature.PlaySound("goods fly");
        Node.SortingOrder = 1;
        _goodsGroup.Tween().Scale(0.5, FlightTime, Ease.InOutCubic);
        yield return _goodsGroup.Tween().MoveWorld(inventory.WorldCenter, FlightTime, Ease.InOutCubic);
        _goodsGroup.Active = false;
    }

    private void ShowContent(bool isJackpot)
    {
        var marker = _goods.Marker();
        var picture = marker?.ID switch
        {
            MiniGameGoodsExtension.Fail => "fail",
            MiniGameGoodsExtension.SkipLevels => "skip",
            MiniGameGoodsExtension.CollectAll => "all",
            _ => isJackpot ? "jackpot" : null,
        };
        _mark.Node.Active = picture != null;
        _skipText.Active = _goods.IsSkipLevelItem();
        if (_skipText.Active)
            _skipText.Get<Label>()!.Text = $"+{marker!.Quantity}";
        if (picture != null)
        {
            _mark.Sprite = _games.skin!.sprites[picture];
            _mark.Node.Tween().Scale(1, EntranceTime, Ease.OutBack, from: 0.2);
            return;
        }
        _games.baseFeature.PopulateGoods(_goodsGroup, _goods, eGoodsPrize.box);
        _goodsGroup.Tween().Scale(1, EntranceTime, Ease.OutBack, from: 0.2);
    }
}
