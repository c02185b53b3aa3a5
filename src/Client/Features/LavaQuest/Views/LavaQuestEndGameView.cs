namespace Kestrune.Client.Features.LavaQuest;

/// <summary>
/// Shows the stage that the player has reached in the lava quest by winning a game. At the last stage, a button leads to the
/// prize.
/// </summary>
public sealed class LavaQuestEndGameView : BgViewBehaviour
{
    [FromView]
    private readonly Node _container = null!;

    [FromView]
    private readonly ProgressBar _progressBar = null!;

    [FromView]
    private readonly Button _collect = null!;

    private static BgLavaQuestController Quest => Bg.C.lavaQuest;

    protected override void OnAdded()
    {
        base.OnAdded();
        listeners.Add(_collect.OnClick, Open);
        _container.Active = Quest.wonStage != null;
        if (Quest.wonStage is not var (stage, last))
            return;
        _progressBar.SetText($"{stage}/{last}");
        _progressBar.SetValue((float)stage / last);
        _progressBar.Node.Active = stage < last;
        _collect.Node.Active = stage >= last;
        Node.Get<Animator>()!.Play("enter");
    }

    private void Open()
    {
        _collect.Interactable = false;
        Bg.C.game.GetSummary()?.CloseSummary(SummaryPopupBase.PostGameAction.LavaQuest);
    }
}
