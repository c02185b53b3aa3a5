using Kestrune.Client.Common;
using Kestrune.Client.Core;
using Kestrune.Client.Features.Formula;
using Kestrune.Client.Util;

namespace Kestrune.Gallery;

/// <summary>The formula in each of its states.</summary>
public static class Formulas
{
    /// <summary>Frames until the lounge has opened.</summary>
    private const int Opened = 50;

    /// <summary>Frames from one orb to the next.</summary>
    private const int Pause = 12;

    private static BaseFormulaController Formula => Bg.C.formula;

    [Exhibit(After = 1.5)]
    public static void FormulaLounge(Node screen) => SampleFormula.Open();

    [Exhibit(After = 2)]
    public static void FormulaWelcome(Node screen) =>
        SampleFormula.Open(
            progress =>
            {
                progress.currentTier = 1;
                progress.tierHistory = [];
                progress.bankOrbs.RemoveRange(5, 3);
                progress.bankOrbs.ForEach(orb => orb.state = FormulaOrbModel.eBankOrbState.available);
                progress.currentGuessRowState.RemoveRange(3, 2);
                progress.currentGuessRowState.ForEach(orb =>
                    (orb.colorId, orb.state) = (
                        BaseFormulaController.EMPTY_ORB_COLOR_ID,
                        FormulaOrbModel.eBankOrbState.empty
                    )
                );
                progress.giftIndexes = [];
            },
            isNew: true
        );

    /// <summary>The store, and then a gift, are explained.</summary>
    [Exhibit(After = 2)]
    public static void FormulaStoreHint(Node screen) => SampleFormula.Open(isNew: true);

    /// <summary>An orb is on its way.</summary>
    [Exhibit(After = 1.2)]
    public static void FormulaOrbFlies(Node screen) => Lay(1, 8);

    /// <summary>The row is judged.</summary>
    [Exhibit(After = 2.2)]
    public static void FormulaJudged(Node screen) => Lay(1, 8, 3);

    [Exhibit(After = 3.1)]
    public static void FormulaRowMovesUp(Node screen) => Lay(1, 8, 3);

    [Exhibit(After = 4.2)]
    public static void FormulaFound(Node screen) => Lay(1, 8, 2);

    private static void Lay(params int[] colors)
    {
        SampleFormula.Open();
        for (var i = 0; i < colors.Length; i++)
        {
            var color = colors[i];
            FrameHooks.OnEnterFrame(Opened + i * Pause, () => Formula.OnGuessMessageReceived(SampleFormula.Lay(color)));
        }
    }
}
