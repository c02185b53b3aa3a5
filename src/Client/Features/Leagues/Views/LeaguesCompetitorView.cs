/*
 * Fills in one competitor of the leaderboard, in a list row or a podium step. SetupCompetitor
 * writes the texts, icons and prizes from the model and asks the controller for the picture, which
 * comes back through ShowPicture. Parts that only some layouts have are optional and are skipped
 * when absent. PlayEntrance and PlayRise both animate the row's offset, so they would disturb each
 * other if they ran together.
 */
using SkiaSharp;

namespace Kestrune.Client.Features.Leagues;

/// <summary>A competitor in the player's group: a row of the list, or a step of the podium.</summary>
public sealed class LeaguesCompetitorView : Component
{
    /// <summary>
    /// Can't exceed the length of Metals, which is indexed by position - 1.
    /// </summary>
    private const int MAX_MEDAL_POSITION = 3;
    private const double Entrance = 0.26;
    private static readonly SKPoint FromTheRight = new(24, 0);

    private static readonly Shades[] Metals =
    [
        "#fff3c4, #ffcf57, #eda02b",
        "#fbfcff, #cfd6e2, #949fb2",
        "#ffd9b0, #dd9a62, #a8653a",
    ];

    /// <summary>The whole row or step, which moves when it appears.</summary>
    [FromView]
    private readonly Node _row = null!;

    [FromView(Optional = true)]
    private readonly Label? _positionText = null;

    [FromView(Optional = true)]
    private readonly Picture? _medalImage = null,
        _medalPositionBackground = null;

    [FromView(Optional = true)]
    private readonly Panel? _step = null;

    [FromView]
    private readonly Node _avatar = null!;

    [FromView]
    private readonly Picture _avatarImage = null!;

    [FromView]
    private readonly Label _playerNameText = null!,
        _lpBalanceText = null!;

    [FromView]
    private readonly Node _goodsContainer = null!;

    [FromView]
    private readonly Template _prize = null!;

    [FromView]
    private readonly Node _playerOverlay = null!,
        _promoteIcon = null!,
        _demoteIcon = null!;

    /// <summary>
    /// Positions count from 1: SetupCompetitor relies on this when it takes the metal at position -
    /// 1.
    /// </summary>
    public static bool HasMedal(LeaguesCompetitorModel competitor) => competitor.currentPosition <= MAX_MEDAL_POSITION;

    public void SetupCompetitor(LeaguesCompetitorModel competitor, BaseLeaguesController controller)
    {
        var isPlayer = controller.IsCompetitorIsPlayer(competitor.currentPosition);
        _positionText?.Text = $"{competitor.currentPosition}";
        if (HasMedal(competitor))
        {
            var metal = Metals[competitor.currentPosition - 1];
            _medalImage?.Sprite = controller.GetLeaderboardPositionSprite(competitor.currentPosition);
            _medalPositionBackground?.Sprite = controller.GetMedalPositionBackgroundSprite(competitor.currentPosition);
            _step?.Painter = new StepPainter { Metal = metal, Seed = 31 * competitor.currentPosition };
            // The first place keeps its full size, so the winner's picture stands out from the
            // second and third.
            if (competitor.currentPosition > 1)
                _avatar.Scale = new SKPoint(.786f, .786f);
        }
        // Tags in a name would otherwise change its look.
        _playerNameText.Rich = false;
        _playerNameText.Text = competitor.userName;
        _lpBalanceText.Text = Currency.Long(competitor.lpBalance);
        _playerOverlay.Active = isPlayer;
        _promoteIcon.Active = competitor.promotionState == ePromotionState.promote;
        // A competitor marked for demotion shows the icon only if the controller says that
        // demotion is possible at all.
        _demoteIcon.Active = competitor.promotionState == ePromotionState.demote && controller.isDemotionPossible;
        ShowGoods(competitor.goods);
        if (isPlayer)
            controller.GetCurrentPlayerImage(ShowPicture);
        else
            controller.GetOpponentImage(competitor.fbId, competitor.avatarId, ShowPicture);
    }

    public void PlayEntrance()
    {
        // The starting values are set at once, so that the row can't be seen in its final place
        // before the tweens take over.
        _row.Alpha = 0;
        _row.Tween().Fade(1, Entrance);
        _row.Offset = FromTheRight;
        _row.Tween().Number(FromTheRight.X, 0, Entrance, x => _row.Offset = new((float)x, 0), Ease.OutCubic);
    }

    /// <summary>Lets the step of the podium rise out of the ground; then the competitor's picture bounces.</summary>
    public void PlayRise(double delay)
    {
        var depth = Node.Height;
        // The step is lowered by its whole height right away, since the tween that raises it
        // starts only after the delay.
        _row.Offset = new(0, depth);
        _row.Tween()
            .Number(depth, 0, .42, y => _row.Offset = new(0, (float)y), Ease.Parse("bezier(.2,1.1,.35,1)"))
            .After(delay);
        // The rise lasts .42 seconds, so the bounce sets in just before it ends: with a delay of
        // 1, the step rises until 1.42 and the picture bounces from 1.4.
        _avatar.Tween().PunchScale(.12, .3).After(delay + .4);
    }

    private void ShowGoods(QuillmarGoodsList? goods)
    {
        // The old prizes go first, so a repeated setup doesn't pile them up. Without goods the
        // container stays empty.
        _goodsContainer.DestroyChildren();
        foreach (var good in goods?.Goods ?? [])
        {
            // A good without a sprite is left out, rather than shown as a bare amount.
            if (!Bg.C.goods.TryGetSprite(good.GoodName, out var sprite))
                continue;
            var prize = _prize.Create(_goodsContainer);
            prize.Descendant("picture")!.Get<Picture>()!.Sprite = sprite!;
            prize.Descendant("amount")!.Get<Label>()!.Text = Currency.Short(good.Quantity);
        }
    }

    private void ShowPicture(Sprite? picture)
    {
        // The picture may come after the view is gone. Without a picture, the present one stays.
        if (picture != null && !IsDestroyed)
            _avatarImage.Sprite = picture;
    }
}
