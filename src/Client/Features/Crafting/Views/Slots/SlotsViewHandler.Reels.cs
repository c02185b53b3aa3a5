using System.Collections;
using SkiaSharp;

namespace Kestrune.Client.Features.Crafting;

/// <summary>The part of the slot machine that turns the reels, and stops them where the server has decided.</summary>
public sealed partial class SlotsViewHandler
{
    private const int minSpins = 18;
    private const double minSpinTime = 0.9;
    private const double firstStepTime = 0.15;
    private const double lastStepTime = 0.1;
    private const double lastReelLastStepTime = 0.15;
    private const double AUTO_SPEEDCHANGE_FACTOR = 2;

    /// <summary>The places and sizes of the tokens in each symbol that shows some, as shares of the symbol's size.</summary>
    private static readonly Dictionary<string, (SKPoint, float)[]> Heaps = new()
    {
        ["crafting_tokens_low"] = [(default, .72f)],
        ["crafting_tokens_mid"] = [(new(-.16f, .1f), .62f), (new(.16f, -.08f), .62f)],
        ["crafting_tokens_high"] = [(new(-.24f, .18f), .56f), (new(.24f, .18f), .56f), (new(0, -.14f), .56f)],
    };

    /// <summary>
    /// How many seconds longer each step takes shortly before the last reel stops, to keep the player in suspense.
    /// </summary>
    private double _slowDown;

    private SlotReel[] Reels => field ??= [_reelOne, _reelTwo, _reelThree];

    /// <summary>
    /// Draws how many seconds longer each step takes shortly before the last reel stops. After two equal rare symbols, a delay is
    /// likelier.
    /// </summary>
    private static double DrawSuspense(QuillmarGood[] shown)
    {
        var isSpecial = shown is [var first, var second, ..] && IsSpecial(first) && first.GoodName == second.GoodName;
        var chance = Random.Shared.NextDouble();
        return isSpecial ? (chance > 0.5 ? 0.25 : 0) : (chance > 0.8 ? 0.18 : 0);
    }

    private static bool IsSpecial(QuillmarGood good) => good is GoodFake or GoodCraftingTokens { ID: 2 };

    private void FillReels()
    {
        var symbols = controller
            .GetSpritesForSlot()
            .Select(icon => (Name: icon.Key["icon_".Length..], icon.Value))
            .Select(icon => new SlotSymbol(icon.Name, icon.Value, Heaps.GetValueOrDefault(icon.Name, [])))
            .ToArray();
        foreach (var reel in Reels)
        {
            Random.Shared.Shuffle(symbols);
            reel.Fill(symbols);
        }
    }

    private IEnumerator SpinReels()
    {
        IsSlotsSpinning = true;
        services.PlaySound("Crafting_Slots_Reel_Spinning");
        var turning = new List<Routine>();
        for (var i = 0; i < Reels.Length; i++)
        {
            Reels[i].IsLit = false;
            turning.Add(services.StartRoutine(SpinReel(i)));
            yield return Wait.Seconds(0.1 * (i + Random.Shared.NextDouble()));
        }
        foreach (var reel in turning)
            yield return reel;
        yield return OnSpinEnd();
    }

    private IEnumerator SpinReel(int index)
    {
        var reel = Reels[index];
        var steps = reel.StepsTo(_displayGoods.Goods.ElementAtOrDefault(index)?.GoodName ?? "", minSpins);
        var isLast = index == Reels.Length - 1;
        yield return reel.Spin(steps, Pace);
        services.PlaySound("Crafting_Slots_Reel_Stop");

        (double, Ease) Pace(int step)
        {
            var isSlow = isLast && step > minSpins && _slowDown > 0;
            if (step == 1)
                reel.IsBlurred = true;
            if (isSlow || step >= steps - 2)
                reel.IsBlurred = false;
            if (step == steps - 1)
                return (isLast && step > minSpins ? lastReelLastStepTime : lastStepTime, Ease.OutBack);
            var time = step == 0 ? firstStepTime : minSpinTime / minSpins / (isAuto ? AUTO_SPEEDCHANGE_FACTOR : 1);
            return (time + (isSlow ? _slowDown : 0), step == 0 ? Ease.InExpo : Ease.Linear);
        }
    }
}
