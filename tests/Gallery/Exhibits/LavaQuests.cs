/*
 * Shows the lava quest as a LavaDesk reports it after a chosen run of games. Prepare shows the
 * lobby, logs the player in at the desk and runs the exhibit's play; Open then asks for QE and QD,
 * so that the client knows the result, and opens the popup. LavaGiveUp uses Prepare alone, since
 * its question appears without that popup.
 */
using Kestrune.LocalServer;
using Kestrune.LocalServer.Features;

namespace Kestrune.Gallery;

/// <summary>The lava quest, with answers from the server's own desk.</summary>
public static class LavaQuests
{
    private static readonly Table Counting = Tables.Load().Find(201)!;

    [Exhibit(After = 1.5)]
    public static void LavaJoin(Node screen) => Open(_ => { });

    /// <summary>The winners have jumped to the next stone, and the old one sinks with those who lost.</summary>
    [Exhibit(After = 5)]
    public static void LavaJump(Node screen) => Open(desk => Play(desk, wins: 2));

    [Exhibit(After = 1.5)]
    public static void LavaStart(Node screen) => Open(desk => Play(desk, wins: 0));

    [Exhibit(After = 7)]
    public static void LavaWon(Node screen) => Open(desk => Play(desk, wins: 3));

    [Exhibit(After = 2.6)]
    public static void LavaFall(Node screen) => Open(desk => Play(desk, wins: 1, isLost: true));

    /// <summary>
    /// Plays the same games as LavaFall, one won and one lost, but is looked at later, at 7 instead
    /// of 2.6.
    /// </summary>
    [Exhibit(After = 7)]
    public static void LavaLost(Node screen) => Open(desk => Play(desk, wins: 1, isLost: true));

    [Exhibit(After = 2)]
    public static void LavaTimeUp(Node screen)
    {
        Open(desk => Play(desk, wins: 0));
        FrameHooks.OnEnterFrame(60, Bg.C.lavaQuest.onTimerEndTimeToCloseFeature.Raise);
    }

    [Exhibit(After = 1)]
    public static void LavaGiveUp(Node screen)
    {
        // The desk knows of one win only. The loss is set in the game model below, with the
        // opponent as winner, before the question is opened.
        Prepare(desk => Play(desk, wins: 1));
        Bg.M.player.gemBalance = 12;
        Answers.Receive("QJ{0,1,5,1,3}");
        (Bg.M.game.gameId, Bg.M.game.winner) = (1, Bg.M.game.opponentColor);
        Bg.C.lavaQuest.TryShowLavaLosePopup(() => { });
    }

    /// <summary>The offer of gems lies over the question, and no button leads past both.</summary>
    [Exhibit(After = 2)]
    public static void LavaLacksGems(Node screen)
    {
        SampleLobby.Show();
        LavaGiveUp(screen);
        // activePopup is read 60 frames later, when the question is open, because the offer is
        // placed inside that popup.
        FrameHooks.OnEnterFrame(
            60,
            () =>
                BgIMSHandler.OpenPopupInsideFeature(
                    OutOfPopup.Create(Shortages.Find(GoodGem.CODE)!),
                    Bg.C.popups.activePopup!
                )
        );
    }

    private static void Play(DeskStand<LavaDesk> desk, int wins, bool isLost = false)
    {
        desk.Ask("QF");
        if (wins > 1)
        {
            // All wins but the last are played and reported through QE first. With 3 wins, two
            // come before that answer and one after it, so the QE in Open has only the last win as
            // news. With 0 or 1 this step is skipped.
            Win(wins - 1);
            desk.Ask("QE");
            wins = 1;
        }
        Win(wins);
        if (isLost)
            Finish(hasWon: false);

        void Win(int count)
        {
            for (var game = 0; game < count; game++)
                Finish(hasWon: true);
        }

        void Finish(bool hasWon) =>
            desk.Play(
                new GameFinished(
                    desk.Player,
                    1,
                    Counting,
                    hasWon,
                    0,
                    new(hasWon ? Side.White : Side.Black, LocalServer.Win.Regular, Ending.PlayedOut, 1)
                )
            );
    }

    private static void Open(Action<DeskStand<LavaDesk>> play)
    {
        var desk = Prepare(play);
        desk.Ask("QE");
        desk.Ask("QD");
        Bg.C.lavaQuest.OpenPopup(show: true, fifo: true).Done();
    }

    private static DeskStand<LavaDesk> Prepare(Action<DeskStand<LavaDesk>> play)
    {
        SampleLobby.Fill();
        SampleLobby.Show();
        Bg.C.goods.LoadCommonBundle();
        var desk = Answers.From(host => new LavaDesk(host));
        desk.LogIn();
        play(desk);
        return desk;
    }
}
