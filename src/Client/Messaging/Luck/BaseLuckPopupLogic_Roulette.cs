using System.Collections;

namespace Kestrune.Client.Messaging;

/// <summary>A game of luck in which a light runs over the prizes, until the one that was won opens.</summary>
public sealed class BaseLuckPopupLogic_Roulette : BaseLuckPopupLogic
{
    private int minLaps = 3;
    private int minSteps = 25;
    private int maxSteps = 30;
    private float duration = 4;
    private Ease ease = Ease.OutQuad;

    /// <summary>Whether the light jumps about, instead of going round.</summary>
    private bool isRandom;

    public override string type => "roulette";

    protected override void CacheConfigParams()
    {
        ParseFloatFromOptions("duration", ref duration);
        ParseFloatFromOptions("waitBeforeCollect", ref _waitBeforeCollect);
        ParseIntFromOptions("minLaps", ref minLaps);
        ParseIntFromOptions("minSteps", ref minSteps);
        ParseIntFromOptions("maxSteps", ref maxSteps);
        isRandom = _config.options.GetValueOrDefault("order") == "random";
        if (_config.options.TryGetValue("ease", out var name))
            ease = Ease.Parse(name);
    }

    protected override void Reveal(int raffleWinnigIndex) => Run(Spin(raffleWinnigIndex));

    private IEnumerator Spin(int stop)
    {
        var count = _viewRefs.luckPrizes.Count;
        var steps = isRandom
            ? Random.Shared.Next(minSteps, Math.Max(maxSteps, minSteps + 1)) + 1
            : stop + count * minLaps;
        var (time, lastShown, isOver) = (0, -1, false);
        this.Tween().Number(0, steps, duration, value => time = (int)value, ease).OnDone(() => isOver = true);
        while (!isOver)
        {
            // The light may pass several prizes between two frames. Only the last of them lights up.
            if (time > lastShown)
            {
                lastShown = time;
                Play(isRandom ? Random.Shared.Next(count) : time % count, "pulse");
            }
            yield return null;
        }
        yield return OpenPrize(stop);
    }
}
