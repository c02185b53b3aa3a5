using Kestrune.LocalServer;
using Kestrune.LocalServer.Features;

namespace Kestrune.Gallery;

/// <summary>The festival of lanterns, with answers from the server's own desk.</summary>
public static class Topicals
{
    [Exhibit(After = 1.5)]
    public static void Topical(Node screen) => Open(items: 3, hearts: 12, paid: [0]);

    [Exhibit(After = 1.5)]
    public static void TopicalFull(Node screen) => Open(items: Lanterns(4), hearts: 3, chest: 4);

    /// <summary>A player for whom none of the festival's own tables is right is led to one of the lobby's.</summary>
    [Exhibit(After = 1.5)]
    public static void TopicalOtherTables(Node screen)
    {
        Open(items: 3, hearts: 3).Ask("PC");
        Soon(() =>
        {
            Bg.C.topical.progress!.tables = [];
            Bg.C.topical.onPlanChanged.Raise();
        });
    }

    /// <summary>The prizes of an opened chest, before they fly away.</summary>
    [Exhibit(After = 2.2)]
    public static void TopicalOpens(Node screen) => OpenChest(chest: 3);

    /// <summary>The wheel draws the next chest.</summary>
    [Exhibit(After = 8)]
    public static void TopicalWheel(Node screen) => OpenChest(chest: 2);

    [Exhibit(After = 2)]
    public static void TopicalChests(Node screen)
    {
        Open(items: 3, hearts: 3);
        Soon(Bg.C.topical.GetSubView<TopicalLegendView>()!.Open);
    }

    [Exhibit(After = 1.5)]
    public static void TopicalWelcome(Node screen) => Open(items: 0, hearts: 0, isNew: true);

    /// <summary>The number of lanterns that open a kind of chest, counted from 1.</summary>
    private static int Lanterns(int chest) => TopicalPlan.Load().Chests[chest - 1].Items;

    private static void OpenChest(int chest)
    {
        var desk = Open(Lanterns(chest), hearts: 9, chest);
        Soon(() =>
        {
            Bg.C.topical.OpenChest();
            desk.Ask("PE", 1);
        });
    }

    /// <param name="chest">The kind of chest, counted from 1.</param>
    private static DeskStand<TopicalDesk> Open(
        int items,
        int hearts,
        int chest = 1,
        int[]? paid = null,
        bool isNew = false
    )
    {
        SampleLobby.Fill();
        foreach (var id in TopicalPlan.Load().Tables)
            SampleLobby.AddSpecialTable(Tables.Load().Find(id)!);
        SampleLobby.Show();
        Bg.C.goods.LoadCommonBundle();
        Bg.M.localData.SaveBool(TopicalLounge.SAVE_KEY_FTUE, !isNew);
        var desk = Answers.From(host => new TopicalDesk(host));
        desk.Enrich();
        desk.Desk.Do(
            desk.Player,
            (_, progress) =>
            {
                (progress.Items, progress.Hearts, progress.Chest) = (items, hearts, chest - 1);
                return progress.Paid = [.. paid ?? []];
            }
        );
        desk.LogIn();
        desk.Ask("PD", 1);
        Bg.C.topical.OpenPopup(show: true, fifo: true).Done();
        return desk;
    }

    private static void Soon(Action action) => FrameHooks.OnEnterFrame(60, action);
}
