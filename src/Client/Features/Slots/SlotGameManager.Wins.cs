using System.Collections;

namespace Kestrune.Client.Features.Slots;

/// <summary>How a win is shown: line by line, all of them together, and then in turn until the next spin.</summary>
public sealed partial class SlotGameManager
{
    private const double CountUp = 0.625;
    private const double LineTime = 1;
    private const double LoopTime = 1.5;
    private const double NextSpinDelay = 0.75;

    /// <summary>For each line, which of a reel's three symbols lies on it.</summary>
    private static readonly int[][] WinLineSequense =
    [
        [1, 1, 1],
        [0, 0, 0],
        [1, 1, 1],
        [0, 1, 1],
        [1, 1, 0],
    ];

    private Tween? AmountIncrementCor;

    private IEnumerator ShowWins()
    {
        var (total, wins) = (SpinData!.tPt, SpinData.lPts);
        var balance = SpinData.cBe;
        MyCoinBalance = balance;
        if (total > 0)
            CountTotal(total);
        if (!AutoSpin)
            _footer.SetAllButtons(true);
        IsSpinning = false;
        SpinButton.SetButtonActive(true, AutoSpin);
        SetBetAfterSpin(balance);
        // The header counts at once: nobody has to wait for coins that are his.
        Events.GameTransactionComplete.Raise(balance);
        var paying = Enumerable
            .Range(0, Math.Min(wins.Count, WinLineSequense.Length))
            .Where(i => wins[i] > 0)
            .ToArray();
        if (!AutoSpin)
            foreach (var line in paying)
            {
                TurnOffScoreLines();
                ShowLine(line, wins[line], isMoving: true);
                if (paying.Length > 1)
                    yield return Pause(LineTime);
                if (IsSpinning)
                    yield break;
            }
        else
            foreach (var line in paying)
                ShowLine(line, wins[line], isMoving: true);
        foreach (var line in paying)
            ShowLine(line, wins[line], isMoving: false);
        if (AutoSpin)
        {
            yield return Pause(NextSpinDelay);
            if (AutoSpin && !IsSpinning)
                StartSlots(true);
            yield break;
        }
        if (paying.Length == 0)
        {
            ShowResult("");
            yield break;
        }
        for (var i = 0; !IsSpinning; i++)
        {
            var line = paying[i % paying.Length];
            TellLine(line, wins[line]);
            yield return Pause(LoopTime);
            if (i == 1 && !IsSpinning)
                _lights.SetState(ShiningLights.State.Alternating);
        }
    }

    /// <summary>A new spin ends it at once.</summary>
    private Func<bool> Pause(double seconds)
    {
        var end = Scene.Clock.Time + seconds;
        return () => IsSpinning || Scene.Clock.Time >= end;
    }

    private void ShowLine(int line, int payout, bool isMoving)
    {
        var arrows = ScoreLinesParent.Children[line];
        arrows.Active = true;
        TellLine(line, payout);
        for (var reel = 0; reel < AllReelClasses.Length; reel++)
            AllReelClasses[reel].ShowWinItemAnimation(WinLineSequense[line][reel], isMoving);
    }

    private void TellLine(int line, int payout) =>
        ShowResult(Bg.M.text.GetText("slots payline", line + 1, Coins(payout)));

    private void CountTotal(int total)
    {
        PlaySound("slots-win");
        _lights.SetState(ShiningLights.State.QuadFollow);
        _totalHighlight.Active = true;
        _machineName.Active = false;
        _totalHighlight.Tween().PunchScale(0.12, 0.5);
        AmountIncrementCor = this.Tween()
            .Number(0, total, CountUp, amount => TotalResultText.text = Coins((long)amount));
        Bg.C.cometEffects.CreateCoinBurst(
            _totalHighlight.WorldCenter,
            total >= 10 * Bet ? 24 : 8,
            0.3f,
            0.7f,
            Ease.OutQuad,
            Ease.InQuad,
            1
        );
    }

    private void StopShowingWins()
    {
        AmountIncrementCor?.Kill();
        TotalResultText.text = "";
        _totalHighlight.Active = false;
        _machineName.Active = true;
        TurnOffScoreLines();
        _lights.SetState(ShiningLights.State.Alternating);
    }

    private void TurnOffScoreLines()
    {
        foreach (var line in ScoreLinesParent.Children)
            line.Active = false;
        foreach (var reel in AllReelClasses)
            reel.TurnOffLight();
    }
}
