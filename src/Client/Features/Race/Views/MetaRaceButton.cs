namespace Kestrune.Client.Features.Race;

/// <summary>The race's button in the lobby: shows how long the race still runs, or that it is over.</summary>
public sealed class MetaRaceButton : MetaNewsButton
{
    [FromView]
    private readonly Node _finishedImage = null!;

    protected override int featureRemainingSeconds =>
        Bg.C.raceEvolution.isRaceActive ? base.featureRemainingSeconds : 0;

    protected override void UpdateIndicator()
    {
        _finishedImage.Active = Bg.C.raceEvolution.isCompleted;
        base.UpdateIndicator();
    }
}

/// <summary>Marks a table whose games count for the race.</summary>
public sealed class RaceTableView : BaseQuestTableView;

/// <summary>Shows the icon of the items that are collected in the race.</summary>
public sealed class RaceItemIcon() : BaseQuestItemIcon("race");
