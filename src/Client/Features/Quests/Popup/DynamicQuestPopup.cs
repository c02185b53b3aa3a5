namespace Kestrune.Client.Features.Quests;

/// <summary>
/// The popup with the path of a quest, from stage to stage to the great prize at its end. It looks different for sagas and for
/// quests with a cannon.
/// </summary>
public sealed class DynamicQuestPopup : BgPopupBase
{
    [FromView]
    private readonly TextField _titleTxt = null!,
        _ctaTxt = null!;

    [FromView]
    private readonly QuestCompletedView _completedView = null!;

    private QuestModel _model = null!;

    /// <summary>The title from the quest's own skin; empty when that has none.</summary>
    private string _ctrText = "";

    public DynamicQuestPopup()
    {
        transitionIn = SCALE_FROM_CENTER;
        transitionOut = SLIDE_OUT_TO_RIGHT;
    }

    public static IPromise<DynamicQuestPopup> CreateAsync(QuestModel quest) =>
        BgViewFactory.CreateAsync<DynamicQuestPopup>(
            ResolveTemplate(quest),
            popup =>
            {
                popup.SetModel(quest);
                return DiceQuestController
                    .Dress(popup.Node, DiceQuestController.ResolveBundlePath(quest))
                    .Then(text => popup._ctrText = text)
                    .ToPromise();
            },
            showPreloader: !Bg.C.assetBundles.AreAllBundlesCached([DiceQuestController.ResolveBundlePath(quest)])
        );

    public void SetModel(QuestModel quest)
    {
        _model = quest;
        foreach (var receiver in Node.FindAll<IModelReceiver<QuestModel>>(includeInactive: true))
            receiver.SetModel(quest);
    }

    /// <summary>Shows the great prize of a quest with a cannon, which the server has paid already.</summary>
    public void ShowCompleted(QuillmarGoodsList goods) => ((QuestCompletedCannonView)_completedView).Show(goods);

    public override void OnCloseClick()
    {
        Bg.C.quest.AnnounceLeaving();
        base.OnCloseClick();
    }

    protected override void OnAdded()
    {
        base.OnAdded();
        _completedView.Node.Active = false;
        if (_ctrText != "" || _model.questName != "")
            _titleTxt.text = _ctrText != "" ? _ctrText : _model.questName;
        else
            _titleTxt.SetTextMapping(DiceQuestController.ResolveCallToActionTextKey(_model));
        _ctaTxt.SetTextMapping(
            _model.questType == QuestType.Dice || _model.questType == QuestType.Board
                ? "quest road call"
                : $"{DiceQuestController.WordOf(_model.questType)} quest call"
        );
        listeners.Add(Bg.M.quests, nameof(QuestsModel.onQuestUpdate), Follow);
        Bg.ReportEvent(BgTrackedEvent.EnterQuest, "");
    }

    /// <summary>
    /// Called when the quests have changed: shows this quest's new state, or leads to the next quest if this one is gone.
    /// </summary>
    private void Follow()
    {
        if (Bg.C.quest.GetDiceQuestById(_model.id) is not { } quest)
            Bg.C.quest.LeadOn(this, _model);
        else if (quest != _model)
            SetModel(quest);
    }

    protected override void OnEnterAnimationComplete()
    {
        base.OnEnterAnimationComplete();
        _completedView.Node.Active = _completedView.comesByItself && _model.isCompleted;
    }

    protected override void OnLeft()
    {
        base.OnLeft();
        Bg.C.goods.UpdateReceivedGoodsInLobby();
        FrameHooks.OnEnterFrame(Bg.C.quest.AskForNextQuest);
    }

    private static SceneObjectRef ResolveTemplate(QuestModel quest)
    {
        var templates = Bg.assets.templates;
        return quest.questType == QuestType.Saga ? templates.sagaQuest
            : quest.questType == QuestType.Cannon ? templates.cannonQuest
            : templates.diceQuest;
    }
}
