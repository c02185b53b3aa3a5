namespace Kestrune.Client.Game;

/// <summary>One step that the server suggests: which checker goes where.</summary>
public record MoveHintData(int fromIndex, int toIndex)
{
    /// <summary>Reads a step that the server suggests; null if its kind is unknown.</summary>
    public static MoveHintData? FromServerData(IReadOnlyList<int> data)
    {
        switch (data)
        {
            case [(int)PlayType.MOVE_CHECKER, var from, var to, ..]:
                return new MoveHintData(from, to);
            case [(int)PlayType.ENTER_CHECKER, var to, ..]:
                return new MoveHintData(MoveHintsView.BAR_IDX, to);
            case [(int)PlayType.BEAR_OFF_CHECKER, var from, ..]:
                return new MoveHintData(from, MoveHintsView.BEARING_IDX);
            default:
                Bg.ReportError("invalid move hint play type:" + data.ElementAtOrDefault(0));
                return null;
        }
    }
}
