namespace Kestrune.Client.Features.Quests;

/// <summary>Leads from the lobby to the quest: shown while there is one, with its time and the prizes that wait.</summary>
public sealed class MetaDiceButton : BgViewBehaviour, IFeatureButton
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

    private string? _shown;

    bool IFeatureButton.isNew => Bg.M.player.level == Bg.M.lobby.diceMinLevel;

    int IFeatureButton.remainingSeconds => Quest.remainingSeconds;

    private static DiceQuestController Quest => Bg.C.quest;

    protected override void OnAdded()
    {
        base.OnAdded();
        listeners.Add(_btn.OnClick, () => Quest.OpenDiceQuest(show: true, fifo: true));
        listeners.Add(Bg.M.quests, nameof(QuestsModel.onQuestUpdate), UpdateView);
        listeners.Add<int>(Bg.M.player, nameof(PlayerModel.onLevelUpdate), _ => UpdateView());
        listeners.Add(Quest.onPlanTimerUpdate, ShowTime);
        UpdateView();
    }

    private void UpdateView()
    {
        var quest = Quest.ResolveCurrentQuest();
        var isShown = quest != null && Bg.M.player.level >= Bg.M.lobby.diceMinLevel;
        _container.Active = isShown;
        Node.GetOrAdd<LayoutItem>().Ignore = !isShown;
        Node.Parent?.RequestLayout();
        if (!isShown)
            return;
        ShowPicture(DiceQuestController.ResolveButtonImagePath(quest!));
        _featureTimerContainer.Active = !Quest.IsRedDiceQuest() && !Quest.IsCompletedButNotAwardedQuest();
        _indicator.UpdateIndicator(quest!.questStages.Count(stage => stage.state == QuestStageModel.COLLECTABLE));
        ShowTime(Quest.remainingSeconds);
    }

    /// <summary>The quest's own; while it is on its way, or can't be had, the usual one.</summary>
    private void ShowPicture(string path)
    {
        if (path == _shown)
            return;
        _shown = path;
        _buttonImage.Sprite = Bg.assets.content.Sprite("quests-button");
        if (path != "")
            Bg.C.assetBundles.LoadSprite(path)
                .Done(
                    sprite =>
                    {
                        if (!IsDestroyed && path == _shown)
                            _buttonImage.Sprite = sprite;
                    },
                    error => Bg.ReportError($"{GetType().Name} failed to load banner {error.Message}")
                );
    }

    private void ShowTime(int seconds) => _timerTxt.SetTimerText(seconds, Dates.TimerTextMode.DDHHMMSS_DetailedLetters);
}
