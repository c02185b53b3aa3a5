using Kestrune.LocalServer.Features;

namespace Kestrune.Gallery;

/// <summary>The album, with answers from the server's own desk.</summary>
public static class Albums
{
    /// <summary>The indices of the cards that the player has at first, more of them in the early sets.</summary>
    private static readonly int[] SomeCards =
    [
        .. Enumerable.Range(0, 9),
        .. Enumerable.Range(9, 7),
        .. Enumerable.Range(18, 6),
        27,
        28,
        30,
        36,
        37,
        45,
        54,
        63,
        72,
    ];

    [Exhibit]
    public static void Album(Node screen) => Open();

    [Exhibit]
    public static void AlbumNewcomer(Node screen) => Open(progress => progress.Cards.Clear());

    /// <summary>An album of an earlier season, which can only be looked at.</summary>
    [Exhibit]
    public static void AlbumOfLastSeason(Node screen) => LookAtFirst(AddLastSeason);

    /// <summary>This season's full album, after another one has taken its place.</summary>
    [Exhibit]
    public static void AlbumReplaced(Node screen) =>
        LookAtFirst(progress => (progress.Other, progress.IsSeasonDone) = (0, true));

    private static void LookAtFirst(Action<AlbumProgress> change)
    {
        SampleLobby.Fill();
        SampleLobby.Show();
        var desk = Prepare(change);
        desk.Ask("A2", Bg.C.album.AlbumToShowInTrophiesRoom[0].id);
        Bg.C.album.OpenPopup(show: true, fifo: true).Done();
    }

    [Exhibit(After = 2)]
    public static void AlbumSet(Node screen)
    {
        Open();
        FrameHooks.OnEnterFrame(50, () => Bg.C.album.OnSetClicked(3));
    }

    [Exhibit(After = 2)]
    public static void AlbumSetFull(Node screen)
    {
        Open(progress => progress.Cards = Enumerable.Range(0, 81).ToDictionary(card => card, card => 1 + card % 2));
        FrameHooks.OnEnterFrame(50, () => Bg.C.album.OnSetClicked(9));
    }

    /// <summary>Opens the album of a player who has collected the prizes of all full sets.</summary>
    public static DeskStand<AlbumDesk> Open(Action<AlbumProgress>? change = null, AlbumPlan? plan = null)
    {
        SampleLobby.Fill();
        SampleLobby.Show();
        var desk = Prepare(change, plan);
        Bg.C.album.OpenPopup(show: true, fifo: true).Done();
        return desk;
    }

    /// <summary>Gives the player last season's album, in which two cards are missing.</summary>
    public static void AddLastSeason(AlbumProgress progress) =>
        progress.Past.Add(
            new(
                Plan.At(Now.Utc, AlbumPlan.Load().Days).Id - 1,
                Enumerable.Range(2, 79).ToDictionary(card => card, card => 1 + card % 3 / 2)
            )
        );

    /// <summary>Gives the client a player with an album, without opening it.</summary>
    public static DeskStand<AlbumDesk> Prepare(Action<AlbumProgress>? change = null, AlbumPlan? plan = null)
    {
        Bg.C.goods.LoadCommonBundle();
        var desk = Answers.From(host => new AlbumDesk(host, plan ?? AlbumPlan.Load(), host.Chance));
        desk.Desk.Do(
            desk.Player,
            (goods, progress) =>
            {
                progress.Cards = SomeCards.ToDictionary(card => card, card => 1 + card % 3 / 2);
                change?.Invoke(progress);
                progress.PaidSets.UnionWith(Enumerable.Range(0, 9).Where(set => IsFull(progress, set)));
                return progress;
            }
        );
        desk.LogIn();
        desk.Ask("A2", 0);
        desk.Ask("AR");
        return desk;
    }

    private static bool IsFull(AlbumProgress progress, int set) =>
        Enumerable.Range(set * 9, 9).All(card => progress.Cards.GetValueOrDefault(card) > 0);
}
