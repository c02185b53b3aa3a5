/*
 * Stages the picker in a chosen state by preparing a player's progress at a local PickerDesk and
 * letting the client read it from there. Open shows the lobby, calls Prepare for the desk and the
 * progress, then opens the popup. Exhibits shape the progress through the change callback, and
 * those that need an action afterwards hand it to Soon, which waits 80 frames. Break combines
 * both: it hides a known good in a box, then clicks that box and asks the desk for the answer.
 */
using Kestrune.LocalServer.Features;

namespace Kestrune.Gallery;

/// <summary>The picker, with answers from the server's own desk.</summary>
public static class Pickers
{
    [Exhibit]
    public static void Picker(Node screen) => Open(tier: 2, open: [3, 7]);

    [Exhibit]
    public static void PickerTwelveBoxes(Node screen) => Open(tier: 3, open: [2, 9]);

    [Exhibit]
    public static void PickerSixteenBoxes(Node screen) => Open(tier: 5, open: [7, 10]);

    [Exhibit]
    public static void PickerTierWon(Node screen) =>
        Open(tier: 2, open: [1, 2, 3, 7], change: progress => progress.IsTierWon = true);

    [Exhibit]
    public static void PickerPlanWon(Node screen) => Open(tier: 5, change: progress => progress.IsPlanWon = true);

    /// <summary>The glass over the grand prize breaks.</summary>
    [Exhibit(After = 3)]
    public static void PickerGlassBreaks(Node screen)
    {
        // Open has to come first, because the event's owner is looked up when the delegate is
        // made, not when it runs.
        Open(tier: 5);
        Soon(Bg.C.picker.onPlanCompleted.Raise);
    }

    [Exhibit]
    public static void PickerPlanPaid(Node screen) => Open(tier: 5, change: progress => progress.IsPlanPaid = true);

    [Exhibit(After = 3.6)]
    public static void PickerWithoutHammers(Node screen) =>
        Open(tier: 1, hammers: 0, change: progress => progress.Items = 2);

    [Exhibit(After = 2)]
    public static void PickerEmptyBar(Node screen)
    {
        Open(tier: 1, hammers: 0);
        Soon(Bg.C.picker.OnClickWithoutPickers);
    }

    [Exhibit(After = 2)]
    public static void PickerAreYouSure(Node screen)
    {
        Open(tier: 2);
        // No box is broken here, so the flag is set by hand before the back click. It needs the
        // active plan that Open has brought.
        Bg.C.picker.activePlan!.boxWasBrokenInThisSession = true;
        Soon(Bg.C.picker.OnBackClick);
    }

    [Exhibit(After = 1.9)]
    public static void PickerMultiplier(Node screen)
    {
        Open(tier: 2);
        Soon(() => Bg.C.picker.currentFactor = 3);
    }

    [Exhibit(After = 3.6)]
    public static void PickerSnake(Node screen) => Break(tier: 2, box: 1, new(Good.Marker, 1, PickerProgress.Snake));

    [Exhibit(After = 3)]
    public static void PickerNewcomer(Node screen) => Open();

    [Exhibit(After = 4)]
    public static void PickerNewcomerBoxes(Node screen)
    {
        Open();
        // The view is looked up only when the hook runs, at frame 180, and has to exist by then,
        // or the call fails on null.
        FrameHooks.OnEnterFrame(180, () => Bg.C.picker.GetSubView<PickerFtueView>()!.TryGoOn());
    }

    [Exhibit(After = 2)]
    public static void PickerBreakingJar(Node screen) => Break(tier: 2, box: 4, new(Good.Gems, 1));

    /// <summary>A third gem of one colour fills its jackpot, which comes forward and pays.</summary>
    [Exhibit(After = 5.4)]
    public static void PickerMiniJackpot(Node screen) => Break(tier: 2, box: 4, new(Good.Marker, 1, 30), gems: 2);

    public static DeskStand<PickerDesk> Open(
        int tier = 1,
        int[]? open = null,
        int hammers = 12,
        Action<PickerProgress>? change = null
    )
    {
        SampleLobby.Fill();
        SampleLobby.Show();
        // The desk is returned so that callers can send further messages to the same player's
        // progress, as Break does.
        var desk = Prepare(tier, open, hammers, change);
        Bg.C.picker.OpenPopup(show: true, fifo: true).Done();
        return desk;
    }

    /// <summary>Gives the client a plan of the picker and the player's progress in it.</summary>
    /// <param name="tier">The tier, counted from 1.</param>
    /// <param name="open">The indices of boxes that are already open.</param>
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
                // Callers count tiers from 1 and the plan's list from 0, so tier 2 becomes index
                // 1. A tier of 0 would fail at the lookup below.
                progress.Tier = tier - 1;
                progress.Gems = new() { [30] = 1, [31] = 2 };
                // The boxes are laid for the tier set above. Opening boxes and calling change come
                // afterwards, since both write into the laid boxes.
                progress.Lay(PickerPlan.Load().Tiers[progress.Tier], Random.Shared);
                // Null marks a box as open. The indices count from 0 and must exist in the tier's
                // layout.
                foreach (var box in open ?? [])
                    progress.Boxes[box] = null;
                // The callback runs after the defaults, so it can override them: PickerMiniJackpot
                // sets gem 30 from 1 to 2, and the marker in the box is the third.
                change?.Invoke(progress);
                goods.Give(new Good("PR", hammers));
                return progress;
            }
        );
        // Progress and hammers are complete before the login and the P4 request, so the answers to
        // both can draw on them.
        desk.LogIn();
        desk.Ask("P4");
        return desk;
    }

    /// <summary>Lets the player break a jar in which the given good is hidden.</summary>
    private static void Break(int tier, int box, Good hidden, int gems = 1)
    {
        var desk = Open(
            tier,
            change: progress =>
            {
                progress.Boxes[box] = hidden;
                progress.Gems[30] = gems;
            }
        );
        Soon(() =>
        {
            // The client handles the click before the desk is asked, so the answer meets a box
            // that was already clicked.
            Bg.C.picker.OnBoxClick(box);
            desk.Ask("P6", box, 1);
        });
    }

    /// <summary>Calls <paramref name="act"/> when the lounge has opened and everything stands in its place.</summary>
    private static void Soon(Action act) => FrameHooks.OnEnterFrame(80, act);
}
