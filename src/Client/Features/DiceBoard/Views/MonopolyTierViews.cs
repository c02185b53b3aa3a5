/*
 * Draws a track of up to four bosses, with the prize next to the present one. When the plan
 * changes, the group view picks tier numbers with TiersAround, gives each place its boss and
 * state, and lays the places out with the highest tier first. _window, the index of the present
 * tier among the places, decides the states, the heights and the position of the prize, so it is
 * set before the layout. A step up by one tier is also animated.
 */
using System.Collections;

namespace Kestrune.Client.Features.DiceBoard;

/// <summary>A boss on the track of tiers.</summary>
public sealed class MonopolyTierView : Component
{
    /// <summary>How far the player has come with a boss.</summary>
    public enum State
    {
        Completed = 0,
        Current = 1,
        Unreached = 2,
    }

    [FromView]
    private readonly Picture _boss = null!;

    private Animator Anim => Node.Get<Animator>()!;

    public void SetBoss(Sprite? icon) => _boss.Sprite = icon;

    public void SetState(State state) =>
        Anim.Play(
            state switch
            {
                State.Completed => "completed",
                State.Current => "current",
                _ => "unreached",
            }
        );

    /// <summary>Shows that the tier was just won, or has just begun.</summary>
    public IEnumerator AnimateState(State state) =>
        Anim.PlaySingleState(state == State.Completed ? "transitionCompleted" : "transitionCurrent");
}

/// <summary>The track of tiers: up to four bosses, and the prize for beating the present one.</summary>
public sealed class MonopolyTierGroupView : LoungeModule<BaseMonopolyController>
{
    private const int Most = 4;
    private const float Top = 14;
    private const float Small = 70;
    private const float Large = 94;

    [FromView]
    private readonly MonopolyTierView _first = null!,
        _second = null!,
        _third = null!,
        _last = null!;

    [FromView]
    private readonly Node _prize = null!,
        _goodsContainer = null!,
        _coins = null!,
        _otherGoods = null!,
        _links = null!;

    [FromView]
    private readonly Template _link = null!;

    /// <summary>
    /// The tier at the previous update, or 0 before the first one, which keeps the first display
    /// from being animated.
    /// </summary>
    private int _currentTier;

    /// <summary>Which of the four places shows the present tier, from 0.</summary>
    private int _window;

    /// <summary>
    /// Built on first use, when the fields from the view can be read. The order runs from the
    /// lowest tier to the highest, and _window and PlaceAll depend on it.
    /// </summary>
    private MonopolyTierView[] Tiers => field ??= [_first, _second, _third, _last];

    /// <summary>The numbers of up to four tiers around the present one: if possible, one before it and two after it.</summary>
    public static IEnumerable<int> TiersAround(int current, int amount)
    {
        // Keeps the present tier in the range even if the amount is smaller: tier 1 of 0 gives
        // just 1.
        var last = Math.Max(current, amount);
        // Tier 5 of 10 starts at 4 and gives 4 to 7. Tier 10 of 10 starts at 7, so four are still
        // shown, and tier 1 is held at 1.
        var first = Math.Max(1, Math.Min(current - 1, last - Most + 1));
        return Enumerable.Range(first, Math.Min(Most, last - first + 1));
    }

    protected override void OnModel()
    {
        Listen(controller.onPlanChanged, UpdateView);
        UpdateView();
    }

    private void UpdateView()
    {
        var (before, now) = (_currentTier, controller.currentTier);
        _currentTier = now;
        var shown = TiersAround(now, controller.tiersAmount).ToArray();
        // The numbers start at 1 or higher, so the present tier must be at least 1 to be found.
        _window = Array.IndexOf(shown, now);
        for (var i = 0; i < Tiers.Length; i++)
        {
            // PlaceAll picks the places by this flag, so it must be set for all of them before the
            // layout.
            Tiers[i].Node.Active = i < shown.Length;
            if (i >= shown.Length)
                continue;
            Tiers[i].SetBoss(controller.GetBossIcon(shown[i], isOn: i == _window));
            Tiers[i]
                .SetState(
                    i < _window ? MonopolyTierView.State.Completed
                    : i == _window ? MonopolyTierView.State.Current
                    : MonopolyTierView.State.Unreached
                );
        }
        ShowPrize();
        PlaceAll();
        // Going from 2 to 3 is animated. The first display, a jump over several tiers and a return
        // to tier 1 are not.
        if (before > 0 && now == before + 1)
            Advance();
    }

    private void Advance()
    {
        if (_window < 1)
            return;
        services.StartRoutine(Tiers[_window - 1].AnimateState(MonopolyTierView.State.Completed));
        services.StartRoutine(Tiers[_window].AnimateState(MonopolyTierView.State.Current));
    }

    private void ShowPrize()
    {
        if (controller.GetTierGoods() is not { } goods)
            return;
        services.PopulateGoodsCoinText(_goodsContainer, _coins, _otherGoods, goods, $"{eGoodsPrize.tier}");
        // PlaceAll counts this height, so ShowPrize has to run first. Without goods the earlier
        // height stays.
        _prize.Height = goods.Goods.All(good => good is GoodCoins) ? 38 : 110;
    }

    /// <summary>Places the tiers, the last one on top, and the links between them.</summary>
    private void PlaceAll()
    {
        var shown = Tiers.Where(tier => tier.Node.Active).Reverse().ToArray();
        var heights = shown.Sum(tier => HeightOf(tier)) + _prize.Height;
        // With a height of 610, four tiers and a prize of 38, the parts take 94 + 3 * 70 + 38 =
        // 342. The 240 left between the margins make three gaps of 80. A lone tier has no gap,
        // which avoids a division by zero.
        var gap = shown.Length > 1 ? (Node.Height - 2 * Top - heights) / (shown.Length - 1) : 0;
        // Links are created anew at each layout, so the old ones must go or they would pile up.
        _links.DestroyChildren();
        var y = Top;
        foreach (var tier in shown)
        {
            var height = HeightOf(tier);
            tier.Node.LocalPosition = new(Node.Width / 2, y + height / 2);
            y += height;
            // The prize follows its tier without a gap, so the next link begins below the prize.
            if (tier == Tiers[_window])
            {
                _prize.LocalPosition = new(Node.Width / 2, y + _prize.Height / 2);
                y += _prize.Height;
            }
            if (tier != shown[^1])
                Link(y, gap);
            y += gap;
        }
    }

    private float HeightOf(MonopolyTierView tier) => tier == Tiers[_window] ? Large : Small;

    private void Link(float from, float length)
    {
        const float margin = 4;
        var link = _link.Create(_links);
        // A gap of 80 gives a link of 72 that starts 4 further on. A very small or negative gap
        // still gives a link as long as it is wide.
        link.At(Node.Width / 2 - link.Width / 2, from + margin, link.Width, Math.Max(link.Width, length - 2 * margin));
    }
}
