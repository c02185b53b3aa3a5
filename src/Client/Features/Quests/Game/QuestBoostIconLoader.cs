namespace Kestrune.Client.Features.Quests;

/// <summary>Shows the quest's icon in the picture on the same node, which is hidden until the icon is loaded.</summary>
public sealed class QuestBoostIconLoader : BgViewBehaviour
{
    protected override void OnAdded()
    {
        base.OnAdded();
        listeners.Add(Bg.M.quests, nameof(QuestsModel.onBoostConfigsUpdate), Load);
        Load();
    }

    private void Load()
    {
        var quest = Bg.C.quest.boostedQuest;
        Node.Alpha = 0;
        if (quest is not { boostIconPath: not "" })
            return;
        Bg.C.quest.GetQuestBoostImage(sprite =>
        {
            if (IsDestroyed || quest != Bg.C.quest.boostedQuest)
                return;
            Node.Get<Picture>()!.Sprite = sprite;
            Node.Alpha = 1;
        });
    }
}
