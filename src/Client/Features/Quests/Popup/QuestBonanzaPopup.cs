namespace Kestrune.Client.Features.Quests;

/// <summary>The popup of a quest for a special occasion. The quest's bundle contains the whole view.</summary>
public sealed class QuestBonanzaPopup : BgPopupBase, IFeaturePopup
{
    private const string RouteLogic = "route";

    private QuestModel _model = null!;
    private QuestLogic_Route _route = null!;

    public QuestBonanzaPopup()
    {
        transitionIn = SCALE_FROM_CENTER;
        transitionOut = SLIDE_OUT_TO_RIGHT;
        MarkDontRegisterCloseButton();
    }

    /// <summary>Loads the quest's bundle and creates the popup from it. The promise is rejected when this fails.</summary>
    public static async IPromise<BgPopupBase> CreatePopup(QuestModel quest)
    {
        var skin =
            await Bg.C.assetBundles.remoteAssetManager.LoadShippedOrRemoteSkin(quest.loungeBundlePath)
            ?? throw new InvalidDataException($"the quest {quest.id} has no bundle");
        var config = Bonanza.LoadConfigJson(skin) ?? Bonanza.LoadConfigJson(skin, skin.texts.Keys.FirstOrDefault());
        if (config?.logic != RouteLogic || Bonanza.FindTemplate(skin, config) is not { } template)
            throw new InvalidDataException($"the bundle of the quest {quest.id} has no route");
        var view = template.Create(SceneObjectRef.Loose);
        try
        {
            var logic = view.Add(new QuestLogic_Route());
            if (!logic.Init(quest, config))
                throw new InvalidDataException($"the view of the quest {quest.id} doesn't fit it");
            Translate(view, config.translations);
            var popup = view.Add(new QuestBonanzaPopup { _model = quest, _route = logic });
            logic.onCloseRequest.Add(popup.Close);
            return popup;
        }
        catch (Exception)
        {
            view.Destroy();
            throw;
        }
    }

    public override void Close()
    {
        Bg.C.quest.AnnounceLeaving();
        base.Close();
    }

    protected override void OnAdded()
    {
        base.OnAdded();
        listeners.Add(Bg.M.quests, nameof(QuestsModel.onQuestUpdate), Follow);
        Bg.ReportEvent(BgTrackedEvent.EnterQuest, "");
    }

    /// <summary>
    /// Called when the quests have changed: shows this quest's new state, or leads to the next quest if this one is over.
    /// </summary>
    private void Follow()
    {
        if (Bg.C.quest.GetDiceQuestById(_model.id) is { } quest && quest != _model)
        {
            _model = quest;
            _route.Follow(quest);
        }
        else
            Bg.C.quest.LeadOn(this, _model);
    }

    protected override void OnLeft()
    {
        base.OnLeft();
        Bg.C.goods.UpdateReceivedGoodsInLobby();
        FrameHooks.OnEnterFrame(Bg.C.quest.AskForNextQuest);
    }

    /// <summary>Writes the bundle's texts into the view, in the player's language or else in English.</summary>
    private static void Translate(Node view, Dictionary<string, Dictionary<string, string>> translations)
    {
        foreach (var field in view.FindAll<TextField>(includeInactive: true))
            if (
                translations.TryGetValue(field.Node.Name, out var texts)
                && (texts.GetValueOrDefault(Bg.M.text.lang?.iso ?? "") ?? texts.GetValueOrDefault("en")) is { } text
            )
                field.text = text;
    }
}
