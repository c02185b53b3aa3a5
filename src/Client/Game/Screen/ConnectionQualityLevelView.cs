/*
 * Turns on the one panel that matches connectionMeterLevel, at the start and after each change.
 */
namespace Kestrune.Client.Game;

/// <summary>Shows in bars how quickly the server answers.</summary>
public class ConnectionQualityLevelView : BgViewBehaviour
{
    [FromView("levels")]
    private readonly Panel[] _level_frames = null!;

    protected override void OnAdded()
    {
        base.OnAdded();
        listeners.Add(Bg.M.comms, nameof(CommsModel.onConnectionLevelChanged), UpdateLevel);
        UpdateLevel();
    }

    private void UpdateLevel()
    {
        // Levels outside the array take the nearest panel: of 4 panels, level 7 picks index 3 and
        // -1 picks 0.
        var level = Math.Clamp(Bg.M.comms.connectionMeterLevel, 0, _level_frames.Length - 1);
        for (var i = 0; i < _level_frames.Length; i++)
            _level_frames[i].Node.Active = i == level;
    }
}
