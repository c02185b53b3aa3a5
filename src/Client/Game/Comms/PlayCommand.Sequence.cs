namespace Kestrune.Client.Game;

/// <summary>
/// Keeps the numbered messages of a turn in order. A message out of order waits for the missing one, but at most two seconds.
/// </summary>
public partial class PlayCommand
{
    private const float CheckInterval = 0.2f;
    private const int MostChecks = 10;

    private Timer? commandProblemTimer;

    public void StopCommandProblemTimer() => Timer.Dispose(ref commandProblemTimer);

    public void OnTimeStateChange(bool isRunning)
    {
        if (commandProblemTimer == null)
            return;
        if (isRunning)
            commandProblemTimer.Restart();
        else
            commandProblemTimer.Stop();
    }

    private static bool IsInSequence(MMessage message)
    {
        if (NumberOf(message) is not { } number || number < 0 || game.reconnectToGameIgnoreCommandCount)
            return true;
        var expected = game.playCommandProcessed + 1;
        if (number == expected)
            return true;
        Bg.ReportError(
            $"HUSTONN WE HAVE A PROBLEM!!! PLAY COMMAND - COUNT PROBLEM playCommandCount:{number} expected:{expected}"
        );
        return false;
    }

    private static int? NumberOf(MMessage message) =>
        message.IsEmpty(PLAY_COMMAND_COUNT_IDX) ? null : message.GetInt(PLAY_COMMAND_COUNT_IDX);

    private void StartCommandProblemTimer()
    {
        commandProblemTimer = new Timer(CheckInterval, MostChecks);
        commandProblemTimer.onRepeat += GameController.InThisGame(() => LookForMissing());
        commandProblemTimer.onComplete += GameController.InThisGame(() =>
        {
            if (LookForMissing())
                return;
            StopCommandProblemTimer();
            GoOn();
        });
        commandProblemTimer.Start();
    }

    /// <summary>Looks for the missing message among the waiting ones, and runs it first.</summary>
    /// <returns>Whether the missing message was found.</returns>
    private bool LookForMissing()
    {
        var queue = commander.commandQueue;
        var isEarlyRoll =
            msg.GetInt(TYPE_IDX) == (int)PlayType.ROLL_DICE && NumberOf(msg) == 0 && game.playCommandProcessed > 0;
        for (var i = 0; i < queue.Count; i++)
        {
            if (queue[i].Code == Code && NumberOf(queue[i]) == game.playCommandProcessed + 1)
            {
                StopCommandProblemTimer();
                (msg, queue[i]) = (queue[i], msg);
                GoOn();
                return true;
            }
            if (!isEarlyRoll || queue[i].Code != "G3")
                continue;
            StopCommandProblemTimer();
            Bg.Report("PLAY COMMAND - ROLL DICE BEFORE G3 FIXED");
            queue.Insert(i + 1, msg);
            commander.Unlock();
            return true;
        }
        return false;
    }

    /// <summary>Runs the message that has waited. Nobody else catches its errors, so they release the queue here.</summary>
    private void GoOn()
    {
        try
        {
            if (Bg.V.HasGame())
                ExecuteCommand();
            else
                commander.Unlock();
        }
        catch (Exception error)
        {
            Bg.ReportError($"PlayCommand failed with {msg}: {error}");
            commander.Unlock();
        }
    }
}
