using Kestrune.LocalServer;
using Kestrune.LocalServer.Features;

namespace Kestrune.Gallery;

/// <summary>The formula in most of its states, with answers from the server's own desk.</summary>
public static class Formulas
{
    /// <summary>Frames until the lounge has opened.</summary>
    private const int Opened = 60;

    /// <summary>Frames from one orb to the next.</summary>
    private const int Pause = 12;

    /// <summary>The code that is sought: indices of orbs in the bank, which has one of each of the eight colours.</summary>
    private static readonly int[] Code = [6, 0, 7, 4, 1];

    [Exhibit(After = 1.5)]
    public static void FormulaLounge(Node screen) => Open();

    /// <summary>A newcomer is shown how to lay the first orb.</summary>
    [Exhibit(After = 2)]
    public static void FormulaWelcome(Node screen) => Open(tier: 1, isNew: true);

    /// <summary>A hint that the store has something for the player.</summary>
    [Exhibit(After = 2)]
    public static void FormulaStoreHint(Node screen) => Open(isNew: true);

    [Exhibit(After = 2)]
    public static void FormulaGiftHint(Node screen) => Open(isNew: true, essence: 0);

    /// <summary>A hint that says what wrong orbs are good for.</summary>
    [Exhibit(After = 4.5)]
    public static void FormulaMissHint(Node screen)
    {
        var desk = Open();
        Bg.M.localData.SaveString("Formula_miss_progress", "");
        Lay(desk, 0, 7, 2);
    }

    [Exhibit(After = 1.4)]
    public static void FormulaOrbFlies(Node screen) => Lay(Open(), 0, 7);

    [Exhibit(After = 2.7)]
    public static void FormulaJudged(Node screen) => Lay(Open(), 0, 7, 2);

    /// <summary>Sparks fly to the stone while the judged row moves up.</summary>
    [Exhibit(After = 3.2)]
    public static void FormulaRowMovesUp(Node screen) => Lay(Open(), 0, 7, 2);

    /// <summary>Three more wrong orbs fill the bar, which brings guesses.</summary>
    [Exhibit(After = 3.8)]
    public static void FormulaMissesPay(Node screen) => Lay(Open(), 1, 2, 3);

    [Exhibit(After = 4.3)]
    public static void FormulaGift(Node screen) => Lay(Open(), 0, 2, 1);

    /// <summary>The code is found.</summary>
    [Exhibit(After = 9)]
    public static void FormulaFound(Node screen) => Lay(Open(), 0, 7, 1);

    /// <summary>The player has clicked an offer of the store that is still too dear.</summary>
    [Exhibit(After = 2)]
    public static void FormulaTooDear(Node screen)
    {
        Open();
        FrameHooks.OnEnterFrame(Opened, () => Bg.C.formula.TrySendStoreExchangeCommand(2));
    }

    /// <summary>What the player has bought in the store comes to the middle of the screen.</summary>
    [Exhibit(After = 1.9)]
    public static void FormulaBought(Node screen)
    {
        var desk = Open();
        FrameHooks.OnEnterFrame(Opened, () => desk.Ask("TH", 0));
    }

    /// <summary>In a game, the dice bring guesses.</summary>
    [Exhibit(After = 2)]
    public static void FormulaInGame(Node screen) =>
        Games.Open(_ =>
        {
            var (desk, table) = (Answers.From(host => new FormulaDesk(host)), Tables.Load().Cheapest);
            desk.LogIn();
            desk.Ask("TC");
            desk.Play(new GameJoined(desk.Player, 1204, table));
        });

    /// <param name="tier">The tier, counted from 1. From the fifth on, two places of the code are already found.</param>
    /// <param name="isNew">Whether the player has never been in the lounge.</param>
    /// <param name="essence">The essence that the player can spend in the store.</param>
    public static DeskStand<FormulaDesk> Open(int tier = 5, bool isNew = false, int essence = 180)
    {
        Bg.C.goods.LoadCommonBundle();
        SampleLobby.Fill();
        SampleLobby.Show();
        Bg.C.goods.LoadCommonBundle();
        var desk = Answers.From(host => new FormulaDesk(host, FormulaPlan.Load(), new Random(7)));
        desk.Desk.Do(
            desk.Player,
            (goods, progress) =>
            {
                progress.Tier = tier - 1;
                goods.Give(new Good(FormulaDesk.Essence, essence));
                if (tier >= 5)
                    Begin(progress);
                return progress;
            }
        );
        desk.LogIn();
        if (!isNew)
            foreach (var steps in (string[])["main_ftue_shown", "miss_progress", "shop", "gift"])
                Bg.M.localData.SaveString($"Formula_{steps}", $"{Bg.C.formula.activePlan!.id}");
        desk.Ask("TD");
        Bg.C.formula.OpenPopup(show: true, fifo: true).Done();
        return desk;
    }

    private static void Begin(FormulaProgress progress)
    {
        progress.Bank = [.. Enumerable.Range(1, OrbPainter.Colors)];
        progress.Code = [.. Code.Select(orb => progress.Bank[orb])];
        progress.Row = [new(6, IsRight: true), new(), new(), new(4, IsRight: true), new()];
        progress.Gifts = [new(4, [new(Good.Gems, 1)])];
        progress.Misses = 7;
        int[][] rows =
        [
            [0, 5, 3, 2, 7],
            [6, 2, 5, 3, 0],
            [6, 5, 0, 4, 2],
            [6, 3, 1, 4, 5],
        ];
        progress.History =
        [
            .. rows.Select(row =>
                row.Select((orb, place) => new FormulaProgress.Orb(progress.Bank[orb], Code[place] == orb)).ToList()
            ),
        ];
    }

    /// <summary>Lays orbs of the bank, one after the other, as soon as the lounge has opened.</summary>
    private static void Lay(DeskStand<FormulaDesk> desk, params int[] orbs)
    {
        foreach (var (i, orb) in orbs.Index())
            FrameHooks.OnEnterFrame(Opened + i * Pause, () => desk.Ask("TE", orb));
    }
}
