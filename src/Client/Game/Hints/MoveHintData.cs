namespace Kestrune.Client.Game;

/// <summary>One step that the server suggests: which checker goes where.</summary>
public record MoveHintData(int fromIndex, int toIndex)
{
    private const int MOVE_CHECKER = 1;
    private const int ENTER_CHECKER = 2;
    private const int BEAR_OFF_CHECKER = 3;

    /// <summary>Null for a step of no known kind, which is reported.</summary>
    public static MoveHintData? FromServerData(IReadOnlyList<int> data)
    {
        switch (data)
        {
            case [MOVE_CHECKER, var from, var to, ..]:
                return new MoveHintData(from, to);
            case [ENTER_CHECKER, var to, ..]:
                return new MoveHintData(MoveHintsView.BAR_IDX, to);
            case [BEAR_OFF_CHECKER, var from, ..]:
                return new MoveHintData(from, MoveHintsView.BEARING_IDX);
            default:
                Bg.ReportError("invalid move hint play type:" + data.ElementAtOrDefault(0));
                return null;
        }
    }
}
