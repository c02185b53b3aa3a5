namespace Kestrune.Client.Features.Race;

/// <summary>The race in the lobby: how long it still goes, or that its prize waits.</summary>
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

/// <summary>Says on a table that games there count for the race. It stands beside the table's times and cube.</summary>
public sealed class RaceTableView : BaseQuestTableView
{
    protected override bool isPlanActiveAndNotNull => Bg.C.raceEvolution.isRaceActive;
}

/// <summary>What the race collects, wherever it is spoken of.</summary>
public sealed class RaceItemIcon() : BaseQuestItemIcon("race");
