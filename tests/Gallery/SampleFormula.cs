using Kestrune.Client.Common;
using Kestrune.Client.Core;
using Kestrune.Client.Features.Formula;
using Kestrune.Client.Util;
using static Kestrune.Client.Features.Formula.FormulaOrbModel.eBankOrbState;

namespace Kestrune.Gallery;

/// <summary>A formula of five places of which two are found, for views that need no server.</summary>
public static class SampleFormula
{
    private const int None = BaseFormulaController.EMPTY_ORB_COLOR_ID;
    private const int Plan = 7;

    /// <summary>What is to be found.</summary>
    private static readonly int[] Code = [7, 1, 8, 5, 2];

    private static readonly int[][] Rows =
    [
        [1, 6, 4, 3, 8],
        [7, 3, 6, 4, 1],
        [7, 6, 1, 5, 3],
        [7, 4, 2, 5, 6],
    ];

    /// <param name="change">How the player stands, where that differs.</param>
    /// <param name="isNew">He has never seen it.</param>
    public static void Open(Action<FormulaProgressModel>? change = null, bool isNew = false)
    {
        SampleLobby.Fill();
        SampleLobby.Show();
        Bg.C.goods.LoadCommonBundle();
        if (!isNew)
            foreach (var key in (string[])["main_ftue_shown", "miss_progress", "shop", "gift"])
                Bg.M.localData.SaveString($"Formula_{key}", $"{Plan}");
        Fill(change);
        Bg.C.formula.OpenPopup(show: true, fifo: true).Done();
    }

    public static void Fill(Action<FormulaProgressModel>? change = null)
    {
        var now = DateUtils.UnixTimestamp();
        Bg.C.formula.OnPlanMessageReceived(
            new()
            {
                id = Plan,
                assetPaths = new() { loungePath = "formula", buttonImagePath = "formula-button" },
                dates = new() { startDate = now, endDate = now + 187_000 },
                maxHistoryRecord = 20,
                mainCurrencyBalance = 12,
            }
        );
        var progress = new FormulaProgressModel
        {
            currentTier = 3,
            bankOrbs = [.. Enumerable.Range(1, OrbPainter.Colors).Select(color => Orb(color, available))],
            currentGuessRowState = [Orb(7, confirmed), Free, Free, Orb(5, confirmed), Free],
            shopCurrencyBalance = 180,
            mainCurrencyBalance = 12,
            boosterMissProgress = new() { balance = 7, cap = 10 },
            giftIndexes = [4],
            storeGoods =
            [
                new() { price = 100, goods = new(new GoodCoins(10_000)) },
                new() { price = 150, goods = new(new GoodGem(20)) },
                new() { price = 400, goods = new(new GoodCollectiblePack(2)) },
            ],
            tierJackpot = new(new FormulaStoreGood(250)),
            tierHistory = [.. Rows.Select(Judge)],
        };
        progress.bankOrbs[6].state = progress.bankOrbs[4].state = confirmed;
        change?.Invoke(progress);
        Bg.C.formula.OnPlanProgressMessageReceived(progress);
    }

    /// <summary>The answer to an orb that is laid into the first free place.</summary>
    public static FormulaGuessOrbModel Lay(int color)
    {
        var progress = Bg.C.formula.progress!;
        var (row, place) = (progress.currentGuessRowState.ToList(), progress.currentGuessRowState.FindIndex(IsFree));
        row[place] = Orb(color, notConfirmed);
        var bank = progress.bankOrbs.ConvertAll(orb => orb.colorId == color ? row[place] : orb);
        var guess = new FormulaGuessOrbModel
        {
            bankOrbIndex = color - 1,
            currentGuessOrbIndex = place,
            mainCurrencyBalance = Bg.C.formula.mainCurrencyBalance - 1,
            currentGuessRowState = row,
            bankOrbs = bank,
            boosterMissProgress = progress.boosterMissProgress,
        };
        if (row.Any(IsFree))
            return guess;
        guess.lastFormulaAttempt = Judge([.. row.Select(orb => orb.colorId)]);
        guess.currentGuessRowState = guess.lastFormulaAttempt.ConvertAll(orb => orb.state == confirmed ? orb : Free);
        guess.bankOrbs = bank.ConvertAll(orb =>
            Orb(
                orb.colorId,
                guess.currentGuessRowState.Exists(right => right.colorId == orb.colorId) ? confirmed : available
            )
        );
        if (guess.currentGuessRowState.TrueForAll(orb => orb.state == confirmed))
            guess.tierGoods = progress.tierJackpot;
        else
            guess.boosterMissProgress = new()
            {
                balance = progress.boosterMissProgress.balance + guess.currentGuessRowState.Count(IsFree),
                cap = progress.boosterMissProgress.cap,
            };
        return guess;
    }

    private static FormulaOrbModel Free => Orb(None, empty);

    private static bool IsFree(FormulaOrbModel orb) => orb.state == empty;

    private static FormulaOrbModel Orb(int color, FormulaOrbModel.eBankOrbState state) =>
        new() { colorId = color, state = state };

    private static List<FormulaOrbModel> Judge(int[] row) =>
        [.. row.Select((color, place) => Orb(color, Code[place] == color ? confirmed : notConfirmed))];
}
