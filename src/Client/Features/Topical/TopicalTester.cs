using System.Collections;
using SkiaSharp;

namespace Kestrune.Client.Features.Topical;

/// <summary>Creates the messages by which developers change their own topical event.</summary>
public sealed class TopicalDebugCommand() : FeatureDebugCommand(CODE)
{
    private const string CODE = "X4";

    public static MMessage PurgeUserPlan(int planId) => QuillmarMessages.Create(CODE, 0, planId);

    public static MMessage AddItemBalance(int planId, int balance) => QuillmarMessages.Create(CODE, 1, planId, balance);

    public static MMessage ResetItems(int planId) => QuillmarMessages.Create(CODE, 2, planId);

    public static MMessage AddHeartsProgress(int balance) => QuillmarMessages.Create(CODE, 4, balance);
}

/// <summary>The topical event's rows in the cheat panel.</summary>
[CheatClass("Topical")]
public sealed class TopicalTester : FeatureTester<TopicalTester>
{
    private static BgTopicalController Topical => Bg.C.topical;

    private static int PlanId => Topical.activePlan?.id ?? 1;

    [CheatMethod(ClosesPanel = true)]
    public static void OpenPopup() => Topical.OpenPopup();

    [CheatMethod]
    public static void SendMessage_PA() => Topical.AskForPlan();

    [CheatMethod]
    public static void SendMessage_PC() => Topical.SendGetTableConfigCommand();

    [CheatMethod]
    public static void SendMessage_PD() => Topical.AskForProgress();

    /// <summary>Asks the server to open the current chest, whether it is full or not.</summary>
    [CheatMethod(ClosesPanel = true)]
    public static void SendMessage_PE() => Topical.Send("PE", PlanId);

    [CheatMethod(ClosesPanel = true)]
    public static void SendMessage_PG(int checkpointOrderId) => Topical.Send("PG", checkpointOrderId);

    /// <summary>Repeats the animation in which the items last won in a game fly into the tray.</summary>
    [CheatMethod(ClosesPanel = true)]
    public static void ShowItemsCreation()
    {
        if (Topical.awardData is { } award)
            Fly((comet, end) => comet.ShowItemsCreation(award, end));
    }

    /// <summary>Shows items flying into the tray, though no game has brought them.</summary>
    [CheatMethod(ClosesPanel = true)]
    public static void DebugCreateComet(int gameEvent, int itemsAmount) =>
        Fly((comet, end) => comet.DebugCreateComet(gameEvent, end, itemsAmount));

    [CheatMethod]
    public static void ResetFtue() => Topical.baseFeature.SaveKeyValue(TopicalLounge.SAVE_KEY_FTUE, false);

    [CheatMethod]
    public static void PurgeTopical() => Cheat(TopicalDebugCommand.PurgeUserPlan(PlanId), Topical.AskForPlan);

    [CheatMethod]
    public static void AddItems(int amount) => Change(TopicalDebugCommand.AddItemBalance(PlanId, amount));

    [CheatMethod]
    public static void ResetItem() => Change(TopicalDebugCommand.ResetItems(PlanId));

    [CheatMethod]
    public static void AddHeartsProgress(int addAmount) => Change(TopicalDebugCommand.AddHeartsProgress(addAmount));

    /// <summary>Lets items fly to the event's place in the tray.</summary>
    private static void Fly(Func<TopicalItemComet, SKPoint, IEnumerator> show)
    {
        if (Bg.V.game?.InGamePanelParentView.Descendant("topical") is not { } place)
            return;
        var item = FeaturePlaces.Find(Bg.assets.content, "topical", "awardItem");
        Topical.LoadIcon(icon => FrameHooks.StartRoutine(show(new(icon, item), place.WorldCenter)));
    }

    private static void Change(MMessage cheat) => Cheat(cheat, Topical.AskForProgress);
}
