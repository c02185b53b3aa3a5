using Kestrune.Client.Common;
using Kestrune.Client.Core;
using Kestrune.Client.Economy;
using Kestrune.Client.UI;
using Kestrune.Client.Util;

namespace Kestrune.Gallery;

/// <summary>The piggy bank in each of its states.</summary>
public static class Piggies
{
    [Exhibit]
    public static void Piggy(Node screen) => Open(days: 9);

    /// <summary>It is full and there isn't much time.</summary>
    [Exhibit]
    public static void PiggyFull(Node screen) => Open(days: 1, balance: 25_000);

    [Exhibit]
    public static void PiggyMultiplier(Node screen) => Open(days: 9, multiplier: 1.5f);

    [Exhibit(After = 2.2)]
    public static void PiggyBreaks(Node screen)
    {
        Open(days: 9);
        FrameHooks.OnEnterFrame(
            40,
            () =>
                Bg
                    .C.popups.GetActivePopup<PiggyPopup>()!
                    .BreakPiggy(new(new GoodCoins(14_250), new GoodGem(20)), 62_500)
        );
    }

    /// <summary>The lobby says once that it is full.</summary>
    [Exhibit]
    public static void LobbyPiggy(Node screen)
    {
        Fill(days: 5, balance: 25_000, multiplier: 1);
        SampleLobby.Show();
    }

    private static void Open(int days, double balance = 14_250, float multiplier = 1)
    {
        Fill(days, balance, multiplier);
        SampleLobby.Show();
        Bg.C.piggy.IsInitialized();
        Bg.C.popups.DisplayPopup(PiggyPopup.CreateAsync, PopupDisplayMode.ShowAndRemove).Done();
    }

    private static void Fill(int days, double balance, float multiplier)
    {
        SampleLobby.Fill();
        var piggy = Bg.M.piggy;
        (piggy.piggyId, piggy.packageId, piggy.cost) = (1, "piggy-2", 1.99f);
        (piggy.balance, piggy.cap, piggy.endDate) = (balance, 25_000, Now.Seconds + 86_400 * days + 3_725);
        (piggy.multiplier, piggy.multiplierStartDate) = (multiplier, Now.Seconds - 60);
        piggy.multiplierEndDate = Now.Seconds + 7_322;
        Bg.C.piggy.UpdatePiggyState();
    }
}
