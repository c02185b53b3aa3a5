/*
 * Keeps a lobby button in line with the player's level and current quest. Quest updates and level
 * changes lead to UpdateView, which redraws the picture, prize count and time and then raises
 * onOpenChanged; the plan timer only refreshes the time through ShowTime. Whether the button is
 * open is worked out anew at each read, so no stored flag can go stale.
 */
namespace Kestrune.Client.Features.Quests;

/// <summary>The quest's button in the lobby, with the time that is left and the number of prizes that wait.</summary>
public sealed class MetaDiceButton : BgViewBehaviour, IFeatureButton
{
    [FromView("container")]
    private readonly EventPlace _place = null!;

    [FromView]
    private readonly Button _btn = null!;

    [FromView]
    private readonly Picture _buttonImage = null!;

    [FromView]
    private readonly ButtonIndicator _indicator = null!;

    /// <summary>
    /// The path of the picture asked for last, which tells repeated requests and late loads apart
    /// from the present one.
    /// </summary>
    private string? _shown;

    public EventPlace place => _place;

    public int minLevel => Bg.M.lobby.diceMinLevel;

    public bool isOpen => Bg.M.player.level >= minLevel && Quest.ResolveCurrentQuest() != null;

    public Signal onOpenChanged { get; } = new();

    private static DiceQuestController Quest => Bg.C.quest;

    public void Refresh() => UpdateView();

    protected override void OnAdded()
    {
        base.OnAdded();
        listeners.Add(_btn.OnClick, OnClick);
        listeners.Add(Bg.M.quests, nameof(QuestsModel.onQuestUpdate), UpdateView);
        listeners.Add<int>(Bg.M.player, nameof(PlayerModel.onLevelUpdate), _ => UpdateView());
        listeners.Add(Quest.onPlanTimerUpdate, ShowTime);
        UpdateView();
    }

    private void OnClick()
    {
        if (isOpen)
            Node.LeadOn(() => Quest.OpenDiceQuest(show: true, fifo: true));
        else
            // The server names no quest only when the player has taken all prizes of the present one.
            _place.Explain(minLevel, Quest.secondsToNextQuest, "event won");
    }

    private void UpdateView()
    {
        var quest = isOpen ? Quest.ResolveCurrentQuest() : null;
        ShowPicture(quest == null ? "" : DiceQuestController.ResolveButtonImagePath(quest));
        _indicator.UpdateIndicator(quest?.questStages.Count(stage => stage.state == QuestStageModel.COLLECTABLE) ?? 0);
        if (quest != null)
        {
            _place.ShowOpen();
            ShowTime(Quest.remainingSeconds);
        }
        // Raised on each update, even when the open state is the same as before, so listeners
        // should read isOpen themselves.
        onOpenChanged.Raise();
    }

    /// <summary>Shows the quest's own picture, or the usual one until that is loaded.</summary>
    private void ShowPicture(string path)
    {
        // As the field starts as null, the first call gets past this check and sets the usual
        // picture even without a quest.
        if (path == _shown)
            return;
        _shown = path;
        _buttonImage.Sprite = Bg.assets.content.Sprite("quests-button");
        if (path != "")
            Bg.C.assetBundles.LoadSprite(path)
                .Done(
                    sprite =>
                    {
                        // A load can finish after the quest has changed or the button is gone; its
                        // picture is then dropped, so it can't replace a newer one.
                        if (!IsDestroyed && path == _shown)
                            _buttonImage.Sprite = sprite;
                    },
                    error => Bg.ReportError($"{GetType().Name} failed to load banner {error.Message}")
                );
    }

    private void ShowTime(int seconds)
    {
        // A quest that is completed but not yet awarded passes 0 in place of its remaining
        // seconds, and so does a red dice quest.
        if (isOpen)
            _place.ShowTime(Quest.IsRedDiceQuest() || Quest.IsCompletedButNotAwardedQuest() ? 0 : seconds);
    }
}
