namespace Kestrune.Client.Game;

/// <summary>One side's checkers on the bar, waiting to enter.</summary>
public class BarSingleView : CheckersDragAndDropArea
{
    private const string HitSound = "CHECKER_BEAROFF";

    public override void Hit(CheckersDragAndDropArea source, BgColor color)
    {
        // If the hitting checker is still on its way, the hit is heard only when it arrives.
        var delay = source.checkerCount > 1 ? 0 : area.arrivalDelay;
        base.Hit(source, color);
        Scene.After(delay, () => Bg.C.sound.PlaySfx(HitSound));
    }

    public override void Put(CheckersDragAndDropArea source, BgColor color, bool clickAction)
    {
        base.Put(source, color, clickAction);
        Bg.C.sound.PlaySfx(HitSound);
    }

    protected override bool CanDrag(DragAndDropArea area)
    {
        if (!CanSelect(this))
            return false;
        rules.PrepareValidExitMoves();
        return rules.movesAvailible;
    }

    protected override bool CanDrop(DragAndDropArea area, Node? element) => false;

    protected override void OnEnterArea(DragAndDropArea area) => ShowHover(true);

    protected override void OnExitArea(DragAndDropArea area) => ShowHover(false);

    protected override void OnClick(DragAndDropArea area) => board.CommitExitMove(null);
}
