/*
 * Keeps the lobby button in step with the current quest. OnAdded sets the picture and the
 * listeners, then calls UpdateView once for the present state. Later quest and level updates run
 * UpdateView again, while timer updates only rewrite the time through ShowTime.
 */
namespace Kestrune.Client.Meta;

/// <summary>Leads from the lobby to the quest: shown while there is one, with its time and the prizes that wait.</summary>
public sealed class MetaDiceButton : BgViewBehaviour
{
    [FromView]
    private readonly Node _container = null!,
        _featureTimerContainer = null!;

    [FromView]
    private readonly Button _btn = null!;

    [FromView]
    private readonly Picture _buttonImage = null!;

    [FromView]
    private readonly Label _timerTxt = null!;

    [FromView]
    private readonly ButtonIndicator _indicator = null!;

    private static DiceQuestController Quest => Bg.C.quest;

    protected override void OnAdded()
    {
        base.OnAdded();
        _buttonImage.Sprite = Bg.assets.content.Sprite("quests-button");
        listeners.Add(_btn.OnClick, () => Quest.OpenDiceQuest(show: true, fifo: true));
        listeners.Add(Bg.M.quests, nameof(QuestsModel.onQuestUpdate), UpdateView);
        listeners.Add<int>(Bg.M.player, nameof(PlayerModel.onLevelUpdate), _ => UpdateView());
        listeners.Add(Quest.onPlanTimerUpdate, ShowTime);
        UpdateView();
    }

    private void UpdateView()
    {
        var quest = Quest.ResolveCurrentQuest();
        // The minimum level itself is enough: with diceMinLevel 10, a quest stays hidden at level
        // 9 and shows at level 10.
        var isShown = quest != null && Bg.M.player.level >= Bg.M.lobby.diceMinLevel;
        _container.Active = isShown;
        Node.GetOrAdd<LayoutItem>().Ignore = !isShown;
        Node.Parent?.RequestLayout();
        if (!isShown)
            return;
        _featureTimerContainer.Active = !Quest.IsCompletedButNotAwardedQuest();
        // The quest can't be null here, because isShown requires one. With five stages, two of
        // them COLLECTABLE, the indicator gets 2.
        _indicator.UpdateIndicator(quest!.questStages.Count(stage => stage.state == QuestStageModel.COLLECTABLE));
        // Writes the time now, so the label needn't wait for the next timer update.
        ShowTime(Quest.remainingSeconds);
    }

    private void ShowTime(int seconds) => _timerTxt.SetTimerText(seconds, Dates.TimerTextMode.DDHHMMSS_DetailedLetters);
}
