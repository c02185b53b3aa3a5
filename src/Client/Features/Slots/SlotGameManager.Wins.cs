using System.Collections;
using SkiaSharp;
using static Kestrune.Client.Features.Slots.SlotStructureClass;

namespace Kestrune.Client.Features.Slots;

/// <summary>How the slot machine shows a win: its lines, its coins, and free games.</summary>
public sealed partial class SlotGameManager
{
    private const double CountUp = 0.625;
    private const double BigCountUp = 0.714;
    private const double BigWinTime = 2;
    private const double WordTime = 0.3;
    private const float WordFrom = 1.3f;
    private const double LineTime = 1;
    private const double LoopTime = 1.5;
    private const double NextSpinDelay = 0.75;

    /// <summary>The least big win, as a multiple of the stake.</summary>
    private const int Big = 10;

    /// <summary>The parts that change for big wins and free games. Machines with three reels have none.</summary>
    [FromView(Optional = true)]
    private readonly Node? BigWinObject = null,
        _rays = null,
        _totalCoin = null,
        _totalStar = null;

    [FromView(Optional = true)]
    private readonly TextField? BigWinText = null;

    [FromView(Optional = true)]
    private readonly SlotWonCells? _wonCells = null;

    private Tween? AmountIncrementCor;

    /// <summary>Whether the winning symbols stay framed until the next spin.</summary>
    private bool _isGreat;

    /// <summary>The name of the symbol that wins free games wherever it stands; empty on machines without one.</summary>
    public string FreeSymbol { get; set; } = "";

    /// <summary>The name of the symbol that stands for others; only needed on machines with five reels.</summary>
    public string Joker { get; set; } = "";

    private SlotScoreLine[] Lines =>
        field ??= [.. ScoreLinesParent.Children.Select(line => line.Get<SlotScoreLine>()!)];

    private IEnumerator ShowWins()
    {
        var newFreeGames = SpinData!.fSLt - Math.Max(0, FreeSpins - 1);
        Settle(SpinData);
        var paying = Enumerable
            .Range(0, Math.Min(SpinData.lPts.Count, Lines.Length))
            .Where(line => SpinData.lPts[line] > 0)
            .ToArray();
        if (BigWinObject != null && !AutoSpin && SpinData.tPt >= Big * Bet)
            yield return ShowBigWin("slots big win", [.. paying.SelectMany(WinnersOf).Distinct()], paying);
        else
        {
            if (!AutoSpin)
                yield return ShowOneByOne(paying);
            if (IsSpinning)
                yield break;
            foreach (var line in paying)
                ShowLine(line, isMoving: AutoSpin);
        }
        if (newFreeGames > 0 && !IsSpinning)
            yield return ShowFreeGames(newFreeGames);
        if (AutoSpin || IsFreeSpinAvailable)
            yield return SpinOn();
        if (IsSpinning)
            yield break;
        if (paying.Length > 0)
            yield return Repeat(paying);
        else
            ShowResult("");
    }

    /// <summary>Adds the coins and free games that a finished spin has won, so that the next spin can begin.</summary>
    private void Settle(SpinThreeReelsSlot spin)
    {
        // The balance in the answer may be outdated, since other coins may have come meanwhile. After another login, the player's
        // balance contains the win already.
        MyCoinBalance = _owed.HandOver(_won) ? MyCoinBalance + spin.tPt : Bg.M.player.balance;
        (FreeSpins, _freeSpinsWon) = (spin.fSLt, spin.fSWn);
        if (spin.tPt > 0)
            CountTotal(spin.tPt);
        SetBetAfterSpin(MyCoinBalance);
        if (!AutoSpin)
            _footer.SetAllButtons(!IsFreeSpinAvailable);
        IsSpinning = false;
        SpinButton.SetButtonActive(!IsFreeSpinAvailable, AutoSpin);
        // The header counts the win at once, so that the player needn't wait until the coins have flown.
        Events.GameTransactionComplete.Raise(MyCoinBalance);
    }

    private IEnumerator ShowOneByOne(int[] paying)
    {
        foreach (var line in paying)
        {
            TurnOffScoreLines();
            ShowLine(line, isMoving: true);
            if (paying.Length > 1)
                yield return Pause(LineTime);
            if (IsSpinning)
                yield break;
        }
    }

    private IEnumerator SpinOn()
    {
        yield return Pause(NextSpinDelay);
        // The next spin waits while a popup hides the machine.
        yield return Wait.Until(() => Bg.C.popups.activePopup == null);
        if ((AutoSpin || IsFreeSpinAvailable) && !IsSpinning)
            StartSlots(AutoSpin);
    }

    /// <summary>Shows the winning lines one after the other, over and over, until the next spin.</summary>
    private IEnumerator Repeat(int[] paying)
    {
        for (var i = 0; !IsSpinning; i++)
        {
            TurnOffScoreLines();
            ShowLine(paying[i % paying.Length], isMoving: false);
            yield return Pause(LoopTime);
            yield return Wait.Until(() => IsSpinning || Scene.IsWatched);
            if (i == 1 && !IsSpinning)
                _lights.SetState(ShiningLights.State.Alternating);
        }
    }

    /// <summary>Waits for this number of seconds, or until a new spin begins.</summary>
    private Wait Pause(double seconds) => Wait.Until(() => IsSpinning, seconds);

    private void ShowLine(int line, bool isMoving)
    {
        var payout = SpinData!.lPts[line];
        // If only one line wins, its sum is shown above already.
        if (payout < SpinData.tPt)
            ShowResult(Bg.M.text.GetText("slots payline", line + 1, Currency.Long(payout)));
        else if (!IsFreeSpinAvailable)
            ShowResult("");
        var winners = WinnersOf(line);
        Lines[line].Show(winners.Length, _isGreat);
        foreach (var (reel, item) in winners)
            AllReelClasses[reel].ShowWinItemAnimation(item, isMoving);
    }

    /// <summary>The winning symbols on a line, each as the index of its reel and its row there, from the top.</summary>
    private (int Reel, int Item)[] WinnersOf(int line)
    {
        var items = Lines[line].ItemIndex;
        return [.. items.Take(hasFiveReels ? CountAlike(items) : items.Length).Select((item, reel) => (reel, item))];
    }

    /// <summary>How many symbols on a line are alike, from the left. The joker stands for any other.</summary>
    private int CountAlike(int[] items)
    {
        var symbols = items.Select((item, reel) => SpinData!.sRt[3 * reel + item]).ToArray();
        var first = Array.Find(symbols, symbol => symbol != Joker);
        return symbols.TakeWhile(symbol => symbol == first || symbol == Joker).Count();
    }

    private void CountTotal(int total)
    {
        PlaySound("slots-win");
        _lights.SetState(ShiningLights.State.QuadFollow);
        _totalHighlight.Active = true;
        _machineName.Active = false;
        _totalHighlight.Tween().PunchScale(0.12, 0.5);
        AmountIncrementCor = this.Tween()
            .Number(0, total, CountUp, amount => TotalResultText.text = Currency.Long((long)amount));
        // The coins come from both sides, so that the sum can be read.
        var sum = _totalHighlight.WorldBounds;
        foreach (var side in new[] { sum.Left, sum.Right })
            ThrowCoins(new(side, sum.MidY), total >= Big * Bet ? 12 : 4);
    }

    /// <summary>Shows that free games were won, or wait from an earlier visit.</summary>
    private IEnumerator ShowFreeGames(int games)
    {
        AmountIncrementCor?.Kill();
        TurnOffScoreLines();
        _lights.SetState(ShiningLights.State.Flashing);
        ShowResult(DescribeFreeGames(FreeSpins));
        (_totalHighlight.Active, _machineName.Active) = (true, false);
        _totalCoin?.Active = false;
        _totalStar?.Active = true;
        TotalResultText.text = $"{games}";
        var stars = (SpinData?.sRt ?? [])
            .Index()
            .Where(symbol => symbol.Item == FreeSymbol)
            .Select(symbol => (symbol.Index / 3, symbol.Index % 3));
        yield return ShowBigWin("slots free games won", [.. stars], []);
    }

    private IEnumerator ResumeFreeGames()
    {
        yield return ShowFreeGames(FreeSpins);
        yield return SpinOn();
    }

    private string DescribeFreeGames(int left) =>
        Bg.M.text.GetText("slots free games left", left, Math.Max(left, _freeSpinsWon));

    /// <summary>Frames the winning symbols, and then shows a word for the win.</summary>
    private IEnumerator ShowBigWin(string word, (int Reel, int Item)[] winners, int[] paying)
    {
        if (BigWinObject is not { } plate || IsSpinning)
            yield break;
        _isGreat = winners.Length > 0;
        var framed = _isGreat ? _wonCells?.Show(winners, AllReelClasses.Length) ?? 0 : 0;
        foreach (var (reel, item) in winners)
            AllReelClasses[reel].ShowWinItemAnimation(item, isMoving: true);
        yield return Pause(framed);
        if (IsSpinning)
            yield break;
        if (paying.Length > 0)
            ShowLine(paying[0], isMoving: false);
        BigWinText!.SetTextMapping(word);
        plate.Active = true;
        BigWinText.Node.Tween().Scale(1, WordTime, Ease.OutBack, WordFrom);
        _rays?.Active = true;
        _rays?.Tween().Fade(1, WordTime, from: 0);
        PlaySound("slots-big");
        yield return Pause(BigCountUp + BigWinTime);
        plate.Active = false;
        _rays?.Active = false;
    }

    /// <param name="from">The place in the scene from which the coins burst.</param>
    /// <param name="pieces">The number of coins that are seen.</param>
    private static void ThrowCoins(SKPoint from, int pieces) =>
        Bg.C.cometEffects.CreateCoinBurst(
            from,
            PrizeFlight.Coins(0) with
            {
                Pieces = pieces,
                Scatter = 72,
                ScatterTime = 0.3f,
                ScatterEase = Ease.OutQuad,
                Seconds = 0.7f,
                Ease = Ease.InQuad,
            }
        );

    private void StopShowingWins()
    {
        AmountIncrementCor?.Kill();
        TotalResultText.text = "";
        _totalHighlight.Active = false;
        _machineName.Active = true;
        _totalCoin?.Active = true;
        _totalStar?.Active = false;
        BigWinObject?.Active = false;
        _rays?.Active = false;
        _isGreat = false;
        _wonCells?.Hide();
        TurnOffScoreLines();
        _lights.SetState(ShiningLights.State.Alternating);
    }

    private void TurnOffScoreLines()
    {
        foreach (var line in ScoreLinesParent.Children)
            line.Active = false;
        // The symbols of a big win stay lit.
        if (!_isGreat)
            foreach (var reel in AllReelClasses)
                reel.TurnOffLight();
    }
}
