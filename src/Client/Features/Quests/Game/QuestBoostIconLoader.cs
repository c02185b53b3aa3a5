namespace Kestrune.Client.Features.Quests;

/// <summary>Shows in the picture beside it for which quest bags are found; until that has come, nothing.</summary>
public sealed class QuestBoostIconLoader : Component
{
    protected override void OnStart()
    {
        Node.Active = false;
        Bg.C.quest.GetQuestBoostImage(sprite =>
        {
            if (Node.IsDestroyed)
                return;
            Node.Get<Picture>()!.Sprite = sprite;
            Node.Active = true;
        });
    }
}
