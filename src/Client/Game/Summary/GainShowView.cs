using System.Collections;

namespace Kestrune.Client.Game;

/// <summary>A feature's row beside the result of a game that shows step by step what the game has brought.</summary>
public abstract class GainShowView : BgViewBehaviour
{
    private Routine _show = Routine.Ended;

    /// <summary>Whether the row still has something to show, and must not be replaced by another row.</summary>
    public bool isOnShow => !_show.IsDone;

    /// <summary>Lets a show wait until the row is in sight, since the rows beside a result take turns.</summary>
    protected Func<bool> InSight => Wait.Until(() => Node.Alpha > 0);

    /// <summary>Begins to show what the game has brought, in place of an earlier show.</summary>
    protected void BeginShow(IEnumerator steps)
    {
        _show.Stop();
        _show = Run(steps);
    }
}
