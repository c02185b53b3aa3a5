/*
 * Opens the explanation of a quest over the popup that holds the button; SetModel has to come
 * before a click, because Open passes the stored quest on.
 */
namespace Kestrune.Client.Features.Quests;

/// <summary>The button that opens an explanation of the quest over the quest's popup.</summary>
public sealed class QuestInfoButton : BgViewBehaviour, IModelReceiver<QuestModel>
{
    private QuestModel _model = null!;

    private Node Popup => Node.FindAbove<BgPopupBase>()!.Node;

    public void SetModel(QuestModel model) => _model = model;

    protected override void OnAdded()
    {
        base.OnAdded();
        listeners.Add(Node.Get<Button>()!.OnClick, Open);
    }

    private void Open()
    {
        // While an explanation is found below the popup's node, another click opens nothing.
        if (Popup.Find<QuestInfoPopup>() == null)
            QuestInfoPopup
                .CreateAsync(_model)
                .Then(info => Bg.C.popups.OpenPopupOnTop(info, Popup, 100, addCanvas: true))
                .Done();
    }
}
