using Kestrune.Client.Core;
using Kestrune.Client.Util;
using Kestrune.LocalServer.Features;

namespace Kestrune.Gallery;

/// <summary>The picker, as the server's own desk tells of it.</summary>
public static class Pickers
{
    [Exhibit]
    public static void Picker(Node screen) => Open(tier: 2, open: [3, 7]);

    [Exhibit]
    public static void PickerSixteenBoxes(Node screen) => Open(tier: 5, open: [7, 10]);

    [Exhibit]
    public static void PickerTierWon(Node screen) =>
        Open(tier: 2, open: [1, 2, 3, 7], change: progress => progress.IsTierWon = true);

    [Exhibit]
    public static void PickerPlanWon(Node screen) => Open(tier: 5, change: progress => progress.IsPlanWon = true);

    [Exhibit]
    public static void PickerWithoutHammers(Node screen) => Open(tier: 1, hammers: 0);

    [Exhibit(After = 2.2)]
    public static void PickerSnake(Node screen) => Break(tier: 1, box: 1, new(Good.Marker, 1, PickerProgress.Snake));

    [Exhibit]
    public static void PickerNewcomer(Node screen) => Open();

    [Exhibit(After = 1.42)]
    public static void PickerBreakingJar(Node screen) => Break(tier: 2, box: 4, new(Good.Coins, 250));

    public static DeskStand<PickerDesk> Open(
        int tier = 1,
        int[]? open = null,
        int hammers = 12,
        Action<PickerProgress>? change = null
    )
    {
        SampleLobby.Fill();
        SampleLobby.Show();
        var desk = Prepare(tier, open, hammers, change);
        Bg.C.picker.OpenPopup(show: true, fifo: true).Done();
        return desk;
    }

    /// <summary>A plan and the player's progress in it.</summary>
    /// <param name="tier">Counted from 1.</param>
    /// <param name="open">Boxes that are open already.</param>
    public static DeskStand<PickerDesk> Prepare(
        int tier = 1,
        int[]? open = null,
        int hammers = 12,
        Action<PickerProgress>? change = null
    )
    {
        Bg.C.goods.LoadCommonBundle();
        var desk = Answers.From(host => new PickerDesk(host));
        desk.Desk.Do(
            desk.Player,
            (goods, progress) =>
            {
                progress.IsWelcomed = true;
                progress.Tier = tier - 1;
                progress.Gems = new() { [30] = 1, [31] = 2 };
                progress.Lay(PickerPlan.Load().Tiers[progress.Tier]);
                foreach (var box in open ?? [])
                    progress.Boxes[box] = null;
                change?.Invoke(progress);
                goods.Give(new Good("PR", hammers));
                return progress;
            }
        );
        desk.LogIn();
        desk.Ask("P4");
        return desk;
    }

    /// <summary>The player breaks a jar with something in it.</summary>
    private static void Break(int tier, int box, Good hidden)
    {
        var desk = Open(tier, change: progress => progress.Boxes[box] = hidden);
        FrameHooks.OnEnterFrame(
            50,
            () =>
            {
                Bg.C.picker.OnBoxClick(box);
                desk.Ask("P6", box, 1);
            }
        );
    }
}
