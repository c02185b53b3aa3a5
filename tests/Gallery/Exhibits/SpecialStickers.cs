using Kestrune.LocalServer;
using Kestrune.LocalServer.Features;

namespace Kestrune.Gallery;

/// <summary>The special stickers in their lounge, in a game and in the lobby, with answers from the server's own desk.</summary>
public static class SpecialStickers
{
    private const int Seed = 7;

    /// <summary>Frames until the lounge has opened.</summary>
    private const int Opened = 60;

    [Exhibit(After = 1.5)]
    public static void StickersLounge(Node screen) => Open();

    /// <summary>A player who comes for the first time is shown a door.</summary>
    [Exhibit(After = 2)]
    public static void StickersWelcome(Node screen) => Open(isNew: true);

    /// <summary>The first door has opened, and the prizes behind the others are explained.</summary>
    [Exhibit(After = 7)]
    public static void StickersPrizesHint(Node screen) => OpenDoor(Open(isNew: true), prize: 3);

    /// <summary>A door opens, and a prize stands behind it.</summary>
    [Exhibit(After = 1.35)]
    public static void StickersDoorOpens(Node screen) => OpenDoor(Open(), prize: 9);

    [Exhibit(After = 1.95)]
    public static void StickersDoorPrize(Node screen) => OpenDoor(Open(), prize: 9);

    /// <summary>Behind the dearest door of the third wall there is a chest.</summary>
    [Exhibit(After = 3.6)]
    public static void StickersDoorChest(Node screen) => OpenDoor(Open(wall: 2), prize: 10);

    /// <summary>A gold sticker stood behind the door.</summary>
    [Exhibit(After = 5)]
    public static void StickersNew(Node screen) => OpenDoor(Open(), Sticker);

    [Exhibit(After = 5)]
    public static void StickersDouble(Node screen) => OpenDoor(Open(owned: [4], sticker: 4), Sticker);

    /// <summary>A sticker that the player already has fills the bar, which pays.</summary>
    [Exhibit(After = 7.2)]
    public static void StickersDoublePays(Node screen)
    {
        OpenDoor(Open(owned: [4], sticker: 4), Sticker);
        FrameHooks.OnEnterFrame(Opened * 5, Bg.C.specialStickers.OnBackClick);
    }

    /// <summary>The next wall comes, and its doors shut.</summary>
    [Exhibit(After = 8.1)]
    public static void StickersNextWall(Node screen)
    {
        var desk = Open();
        OpenDoor(desk, Sticker);
        FrameHooks.OnEnterFrame(Opened * 5, Bg.C.specialStickers.OnBackClick);
        FrameHooks.OnEnterFrame(Opened * 7, () => desk.Ask("DC"));
    }

    [Exhibit(After = 7)]
    public static void StickersAllFound(Node screen)
    {
        OpenDoor(Open(owned: [0, 1, 2, 3, 4, 5, 6, 7]), Sticker);
        FrameHooks.OnEnterFrame(Opened * 5, Bg.C.specialStickers.OnBackClick);
    }

    /// <summary>The player has no picks to open a door with.</summary>
    [Exhibit(After = 1.6)]
    public static void StickersNoPicks(Node screen)
    {
        Open(picks: 0);
        FrameHooks.OnEnterFrame(Opened, () => Bg.C.specialStickers.TrySendUnlockDoorMessage(4));
    }

    /// <summary>The panel in a game for what the player's hits bring, before the first hit.</summary>
    [Exhibit(After = 2)]
    public static void StickersInGame(Node screen) =>
        Games.Open(_ =>
        {
            var (desk, table) = (Answers.From(host => new StickersDesk(host)), Tables.Load().Cheapest);
            desk.LogIn();
            desk.Ask("DB");
            desk.Play(new GameJoined(desk.Player, 1204, table));
        });

    /// <summary>The picks that the game has brought stand beside its result.</summary>
    [Exhibit(After = 2)]
    public static void StickersSummary(Node screen)
    {
        Answers.Receive("DM{0,1204,1,2,7,6,2,1,6}");
        Answers.Receive("DN{2}");
        Endings.End("R");
    }

    /// <summary>The picks that a game has brought fly to the feature's button in the lobby.</summary>
    [Exhibit(After = 2.2, IsMoving = true)]
    public static void StickersBackFromGame(Node screen)
    {
        Answers.From(host => new StickersDesk(host)).LogIn();
        Answers.Receive("DN{2}");
        SampleLobby.Fill();
        SampleLobby.Show();
    }

    /// <summary>The number that stands for the gold sticker among the prizes of a wall.</summary>
    private static int Sticker => StickersPlan.Load().Walls[0].Prizes.Length;

    /// <param name="isNew">Whether the player has never been in the lounge.</param>
    /// <param name="owned">The sets whose gold stickers the player has.</param>
    /// <param name="sticker">The set whose gold sticker lies behind a door; null to leave it to the server.</param>
    /// <param name="wall">The wall at which the player is, counted from 0.</param>
    public static DeskStand<StickersDesk> Open(
        bool isNew = false,
        int wall = 0,
        int picks = 12,
        int[]? owned = null,
        int? sticker = null
    )
    {
        SampleLobby.Fill();
        SampleLobby.Show();
        Bg.C.goods.LoadCommonBundle();
        var desk = Answers.From(host => new StickersDesk(host, StickersPlan.Load(), new Random(Seed)));
        desk.Desk.Do(
            desk.Player,
            (goods, progress) =>
            {
                goods.Set(StickersDesk.Picks, picks);
                progress.IsWelcomed = progress.HasDaily = true;
                progress.Tier = wall;
                progress.Behind = [2, 9, 5, 0, 3, 11, 7, 1, 10, 8, 6, 4];
                progress.Opened = isNew ? [] : [2, 7];
                progress.Sticker = sticker;
                return progress.Doubles = 2;
            }
        );
        desk.Desk.Own(desk.Player, owned ?? [1]);
        desk.LogIn();
        desk.Ask("DB");
        if (!isNew)
            Bg.M.localData.SaveString("special_sticker_ftue_shown", $"{Bg.C.specialStickers.activePlan!.id}");
        desk.Ask("DC");
        Bg.C.specialStickers.OpenPopup(show: true, fifo: true).Done();
        return desk;
    }

    /// <summary>Opens the door behind which a prize lies, as soon as the lounge has opened.</summary>
    private static void OpenDoor(DeskStand<StickersDesk> desk, int prize)
    {
        var door = desk.Desk.Do(desk.Player, (_, progress) => progress.Behind.IndexOf(prize));
        FrameHooks.OnEnterFrame(Opened, () => Bg.C.specialStickers.TrySendUnlockDoorMessage(door));
        FrameHooks.OnEnterFrame(Opened + 1, () => desk.Ask("DD", door));
    }
}
