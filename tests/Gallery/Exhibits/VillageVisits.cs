/*
 * Shows the village with its attacks, raids, map and news, answered by a crafting desk from the
 * local server. Open prepares the lobby, the desk and the player's progress, opens the lounge and
 * calls the exhibit's action 50 frames later. Visit adds an attack or raid that is owed, and Raid
 * and ListTargets build on Visit. Further steps are counted in frames from that action, not from
 * the start.
 */
using Kestrune.LocalServer.Features;
using INavigationOverlay = Kestrune.Client.Features.Crafting.INavigationOverlay;

namespace Kestrune.Gallery;

/// <summary>Attacks, raids and news of the village.</summary>
public static class VillageVisits
{
    /// <summary>Frames until the lounge has opened.</summary>
    private const int Opened = 50;

    private static BgCraftingController Village => Bg.C.crafting;

    [Exhibit(After = 3)]
    public static void VillageAttack(Node screen) => Visit(isRaid: false, desk => desk.Ask("J6"));

    /// <summary>In a player's first attack, the building is given.</summary>
    [Exhibit(After = 3)]
    public static void VillageFirstAttack(Node screen) =>
        Visit(
            isRaid: false,
            desk =>
            {
                // Open has just marked this introduction as seen, so it is taken back here, before
                // the attack is asked for.
                Bg.M.localData.SaveBool(CraftingFtueViewHandler.LOCAL_FTUE_KEY_ATTACK, false);
                desk.Ask("J6");
            }
        );

    /// <summary>The flight to somebody else's village.</summary>
    [Exhibit(After = 1.4)]
    public static void VillageFlight(Node screen) =>
        Open(
            _ => { },
            _ => Village.baseFeature.StartRoutine(Village.GetSubView<INavigationOverlay>()!.FadeInSpaceship())
        );

    [Exhibit(After = 3.2)]
    public static void VillageAttackTargets(Node screen) => ListTargets(isRevenge: false);

    /// <summary>The list for revenge of a player whom nobody has attacked.</summary>
    [Exhibit(After = 3.2)]
    public static void VillageRevenge(Node screen) => ListTargets(isRevenge: true);

    [Exhibit(After = 5)]
    public static void VillageAttackWon(Node screen) =>
        Visit(
            isRaid: false,
            desk =>
            {
                desk.Ask("J6");
                // Counted from within the action, so the attack is carried out some 100 frames
                // after the start, when the target has had time to appear.
                FrameHooks.OnEnterFrame(Opened, () => desk.Ask("J8", 1, 1));
            }
        );

    [Exhibit(After = 3)]
    public static void VillageRaid(Node screen) => Raid(opened: 0);

    [Exhibit(After = 3.2)]
    public static void VillageRaidDoors(Node screen) => Raid(opened: 4);

    [Exhibit(IsMoving = true, After = 5)]
    public static void VillageRaidMatch(Node screen) => Raid(opened: 9);

    /// <summary>
    /// The same raid as in VillageRaidMatch, looked at later and at rest.
    /// </summary>
    [Exhibit(After = 8)]
    public static void VillageRaidWon(Node screen) => Raid(opened: 9);

    [Exhibit(After = 2)]
    public static void VillageNews(Node screen) =>
        Open(
            progress =>
            {
                // Unix time in milliseconds: the three entries are 1.5 hours, 14 hours and about
                // 53 hours old. They name the first three neighbours, so the progress must have at
                // least that many.
                var (time, others) = (DateTimeOffset.UtcNow.ToUnixTimeMilliseconds(), progress.Neighbours);
                progress.News =
                [
                    new(others[0].Person.Id, time - 5_400_000, Building: 1, Level: 2, Price: 90),
                    new(others[1].Person.Id, time - 50_400_000, Stolen: 120),
                    new(others[2].Person.Id, time - 190_000_000, WasShielded: true),
                ];
            },
            _ => { }
        );

    [Exhibit(After = 2.4)]
    public static void VillageAttacked(Node screen) =>
        Open(_ => { }, _ => Answers.Receive("JM{0,{A,0,Amara,a4.png,1767600000000,{0,1,2,90}}}"));

    [Exhibit(After = 2.2)]
    public static void VillageMap(Node screen) => Open(progress => progress.Village = 1, _ => Village.OpenMap());

    [Exhibit(After = 3.4)]
    public static void VillageMapNext(Node screen) =>
        Open(
            _ => { },
            _ => Village.baseFeature.StartRoutine(Village.GetSubView<ICraftingMap>()!.PlayNavigationAnimations())
        );

    [Exhibit(After = 2)]
    public static void VillageInfo(Node screen) => Open(_ => { }, _ => Village.OpenInfo());

    /// <summary>The notice in a game that has brought spins.</summary>
    [Exhibit(After = 2)]
    public static void VillageSpins(Node screen) =>
        Games.Open(_ =>
        {
            // The notice is put straight on the effects layer, so this exhibit needs a game but
            // neither the desk nor the lounge.
            var notice = Bg.assets.templates.craftingDoctor.Instantiate<CraftingSpinNotification>(Bg.V.effectsLayer);
            notice.SetSpinText("5");
            notice.PlayOpenAnim();
        });

    private static void ListTargets(bool isRevenge) =>
        Visit(
            isRaid: false,
            desk =>
            {
                desk.Ask("J6");
                // The list closes when the other village appears.
                FrameHooks.OnEnterFrame(
                    2 * Opened,
                    () => Village.GetSubView<CraftingAttackFriendList>()!.ShowView(isRevenge)
                );
            }
        );

    /// <summary>
    /// The doors are opened one by one, 20 frames apart: for four of them at frames 50, 70, 90 and
    /// 110 after the raid was asked for. With 0 the loop doesn't run and all stay shut.
    /// </summary>
    private static void Raid(int opened) =>
        Visit(
            isRaid: true,
            desk =>
            {
                desk.Ask("J9");
                for (var i = 0; i < opened; i++)
                    FrameHooks.OnEnterFrame(Opened + i * 20, OpenDoor);
            }
        );

    /// <summary>
    /// Searches anew at each call and clicks the first door that is usable at that moment. If there
    /// is none, nothing happens.
    /// </summary>
    private static void OpenDoor() =>
        Village.GetRaidViewHandler()!.GetGridContainer().FindAll<Button>().Find(door => door.IsUsable)?.Click();

    /// <summary>
    /// The bet of 3 matches the lastMultiplierUsed that Open sets in the client, and the two should
    /// be changed together.
    /// </summary>
    private static void Visit(bool isRaid, Action<DeskStand<CraftingDesk>> act) =>
        Open(progress => progress.Owed = new(isRaid, Bet: 3), act, arrives: false);

    /// <param name="change">Changes the progress that the server keeps of the player.</param>
    /// <param name="act">Called as soon as the lounge has opened.</param>
    /// <param name="arrives">
    /// Whether the progress is changed before the client asks for it. False for an attack or a raid, which that request would end.
    /// </param>
    internal static void Open(Action<CraftingProgress> change, Action<DeskStand<CraftingDesk>> act, bool arrives = true)
    {
        SampleLobby.Fill();
        SampleLobby.Show();
        Bg.C.goods.LoadCommonBundle();
        // Both introductions count as seen, so that they don't cover the exhibits. An action can
        // still reset one, as it runs later.
        Bg.M.localData.SaveBool(CraftingFtueViewHandler.LOCAL_FTUE_KEY_MAIN, true);
        Bg.M.localData.SaveBool(CraftingFtueViewHandler.LOCAL_FTUE_KEY_ATTACK, true);
        // The fixed seed makes the desk draw the same numbers in each run, so an exhibit looks the
        // same every time.
        var desk = Answers.From(host => new CraftingDesk(host, CraftingPlan.Load(), new Random(7)));
        desk.LogIn();
        if (arrives)
            Change();
        // The client's request for the progress, which must follow the login. Change runs on just
        // one side of it, depending on arrives.
        desk.Ask("J3");
        if (!arrives)
            Change();
        Village.lastMultiplierUsed = 3;
        Village.OpenPopup(show: true, fifo: true).Done();
        FrameHooks.OnEnterFrame(Opened, () => act(desk));

        void Change() =>
            desk.Desk.Do(
                desk.Player,
                (_, progress) =>
                {
                    // Each building is raised to level 3 before the exhibit's own change, which
                    // can therefore still override it.
                    progress.Buildings.ForEach(building => building.Level = building.Reached = 3);
                    change(progress);
                    return true;
                }
            );
    }
}
