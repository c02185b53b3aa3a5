using System.Collections;

namespace Kestrune.Client.Features.Milestone;

/// <summary>The road's button in the lobby. Its badge says that a prize waits, not how much.</summary>
public sealed class MetaMilestoneButton : MetaNewsButton
{
    protected override void OnAdded()
    {
        base.OnAdded();
        var milestone = Bg.C.milestone;
        Signal[] news =
        [
            milestone.onPlanProgressChanged,
            milestone.onAwardDataChanged,
            milestone.onStageComplete,
            milestone.onTierComplete,
            milestone.onPlanComplete,
        ];
        foreach (var signal in news)
            listeners.Add(signal, UpdateView);
    }
}

/// <summary>The road's panel in games: how many times as much the wheel gives, and whether it was turned.</summary>
public sealed class MilestoneGamePanelView : AwardGamePanelView
{
    /// <summary>The seconds between the wheel's appearance and the mark that it was turned.</summary>
    private const float CheckmarkDelay = 1;

    [FromView]
    private readonly Label _factorText = null!;

    [FromView]
    private readonly Node _checkmark = null!;

    protected override bool showOnBoardEventComets => false;

    protected override bool hasEventCap => false;

    private static BgMilestoneController Milestone => Bg.C.milestone;

    /// <summary>The steps from the wheel, once the player has seen them.</summary>
    protected override int found => _checkmark.Active ? Milestone.awardDataModel?.eventAwardedItems ?? 0 : 0;

    private float factor => tableConfig?.itemsFactor ?? 1;

    protected override void OnAdded()
    {
        base.OnAdded();
        listeners.Add(Milestone.onPlanChanged, OnModelChanged);
        listeners.Add(Milestone.onTableConfigsChanged, OnModelChanged);
        listeners.Add(Milestone.onInGameWheelEntered, () => Run(OnInGameWheelEntered()));
        listeners.Add(Milestone.onInGameWheelLeft, OnWheelLeft);
    }

    protected override void OnModelChanged()
    {
        base.OnModelChanged();
        _factorText.Text = FormattableString.Invariant($"x{factor}");
        ShowCheckmark();
        ShowFound();
    }

    /// <summary>Does nothing, since the panel has no bar and marks nothing on the board.</summary>
    protected override void InitPanel() { }

    private IEnumerator OnInGameWheelEntered()
    {
        yield return Wait.Seconds(CheckmarkDelay);
        ShowCheckmark();
    }

    /// <summary>Called when the wheel has gone, and what it brought has arrived here.</summary>
    private void OnWheelLeft()
    {
        ShowFound();
        Node.Get<Animator>()!.Play("pump");
    }

    protected override void SetTooltipText(Label text)
    {
        if (_checkmark.Active)
            text.AddTextFieldAndLocalise(
                "ingame collected tooltip event milestone",
                Milestone.awardDataModel?.eventAwardedItems ?? 0
            );
        else
            text.AddTextFieldAndLocalise("ingame tooltip event milestone", FormattableString.Invariant($"x{factor}"));
    }

    private void ShowCheckmark() => _checkmark.Active = Milestone.lastWheelShownGameId == $"{Bg.M.game.gameId}";
}

public sealed class MilestoneTableView : CashInfoCompetitorQuestTableView;

public sealed class MilestoneItemIcon() : BaseQuestItemIcon("milestone");
