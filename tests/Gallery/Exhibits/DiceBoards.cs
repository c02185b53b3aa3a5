using Kestrune.Client.Common;
using Kestrune.Client.Core;
using Kestrune.Client.Features.DiceBoard;
using Kestrune.Client.Util;

namespace Kestrune.Gallery;

/// <summary>The dice board in each of its states.</summary>
public static class DiceBoards
{
    /// <summary>Frames until the lounge has opened.</summary>
    private const int Opened = 50;

    private static BaseMonopolyController Board => Bg.C.monopoly;

    [Exhibit(After = 1.5)]
    public static void DiceBoard(Node screen) => SampleDiceBoard.Open();

    [Exhibit(After = 1.5)]
    public static void DiceBoardDouble(Node screen) =>
        SampleDiceBoard.Open(progress => progress.doublePrizeEndDate = DateUtils.UnixTimestamp() + 85);
}
