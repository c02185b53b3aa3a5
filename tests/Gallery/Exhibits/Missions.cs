using Kestrune.LocalServer;
using Kestrune.LocalServer.Features;

namespace Kestrune.Gallery;

/// <summary>The challenges, with answers from the server's own desk.</summary>
public static class Missions
{
    private const int All = 99;

    private static QuillmarGoodsList Several =>
        new(new GoodCoins(1500), new GoodGem(2), new GoodCollectiblePack(1, maxRarity: 3));

    private static readonly Tables Rooms = Tables.Load();

    /// <summary>One prize has been collected, and the last challenge hasn't been met yet.</summary>
    [Exhibit(After = 3)]
    public static void Challenges(Node screen) => Show(met: 1, collected: 1);

    /// <summary>One prize can be collected.</summary>
    [Exhibit(After = 3)]
    public static void ChallengesWon(Node screen) => Show(met: 1, collected: 0);

    [Exhibit(After = 7.5)]
    public static void ChallengesSafeOpen(Node screen) => Show(met: All, collected: All);

    [Exhibit]
    public static void ChallengesNone(Node screen)
    {
        SampleLobby.Fill();
        SampleLobby.Show();
        Bg.C.missions.OpenChallenges();
    }

    [Exhibit]
    public static void ChallengesInfo(Node screen) =>
        Bg.C.popups.ShowPopup(ChallengesInfoPopup.Create(), removeCurrent: true, fifo: true);

    [Exhibit]
    public static void ActiveChallenge(Node screen)
    {
        SampleLobby.Fill();
        Open(met: 1, collected: 1);
        ShowCurrent();
    }

    /// <summary>The room's name is the longest one.</summary>
    [Exhibit]
    public static void ActiveChallengeOneTable(Node screen)
    {
        SampleLobby.Fill();
        Open(met: 1, collected: 1);
        var longest = Bg.M.lobby.GetCashRooms().MaxBy(room => room.GetLocalName().Length)!;
        Next.tableList = [longest.tables[^1].id];
        ShowCurrent();
    }

    [Exhibit]
    public static void ActiveChallengeNone(Node screen)
    {
        SampleLobby.Fill();
        ShowCurrent();
    }

    [Exhibit(After = 6)]
    public static void SummaryChallenge(Node screen) => End(met: 1, isNext: true);

    [Exhibit(After = 6)]
    public static void SummaryChallengeMet(Node screen) => End(met: 1);

    /// <summary>A challenge whose prize is more than coins.</summary>
    [Exhibit(After = 6)]
    public static void SummaryChallengeGoods(Node screen) => End(met: 1, prize: Several);

    [Exhibit(After = 3.8)]
    public static void SummaryChallengeForGoods(Node screen) => End(met: 1, isNext: true, prize: Several);

    [Exhibit(After = 7.5)]
    public static void SummaryMissionMet(Node screen) => End(met: All);

    /// <summary>A strip over the board shows the challenge for which the game counts.</summary>
    [Exhibit(After = 8)]
    public static void GameChallenge(Node screen)
    {
        Open(met: 1, collected: 0);
        Count(isNext: true);
        (Bg.M.gameCollection.tableId, Bg.M.gameCollection.tableType) = (Next.tableList[0], TableGameType.Cash);
        Games.Open(_ => { });
    }

    /// <summary>A strip over the board says that the next challenge counts at one other table.</summary>
    [Exhibit(After = 8)]
    public static void GameChallengeElsewhere(Node screen)
    {
        SampleLobby.Fill();
        Open(met: 1, collected: 0);
        var tables = Bg.M.lobby.rooms[0].tables;
        (Next.tableList, Next.currentCount, Next.showNewChallengeTableMessage) = ([tables[1].id], 0, true);
        (Bg.M.gameCollection.tableId, Bg.M.gameCollection.tableType) = (tables[0].id, TableGameType.Cash);
        Games.Open(_ => { });
    }

    /// <summary>Gives the client a player who has met at least <paramref name="met"/> challenges, and collected some of them.</summary>
    public static DeskStand<MissionDesk> Open(int met, int collected)
    {
        Bg.C.goods.LoadCommonBundle();
        Bg.M.lobby.isMultiChallengesOpen = true;
        var desk = Answers.From(host => new MissionDesk(host));
        desk.LogIn();
        while (Mission.challenges.Count(IsMet) < Math.Min(met, Mission.challenges.Count))
        {
            desk.Finish(Rooms.Find(Next.tableList[^1])!, hasWon: true, Win.Gammon);
            desk.Ask("M1");
        }
        if (met < All)
            desk.Finish(Rooms.Find(Next.tableList[^1])!, hasWon: true);
        foreach (var challenge in Mission.challenges.Take(collected))
            desk.Ask("B4", 9, QuillmarMessages.Group(Mission.id, challenge.id));
        desk.Ask("M1");
        return desk;
    }

    private static MissionModel Mission => Bg.M.lobby.missions.Values.Single();

    /// <summary>The challenge for which the next games count.</summary>
    private static ChallengeModel Next => Mission.challenges.Find(challenge => !IsMet(challenge))!;

    private static bool IsMet(ChallengeModel challenge) => challenge.currentCount == challenge.totalCount;

    private static void Show(int met, int collected)
    {
        SampleLobby.Fill();
        SampleLobby.Show();
        Open(met, collected);
        Bg.C.missions.OpenChallenges();
    }

    private static void ShowCurrent() =>
        ActiveChallengesPopup.CreateAsync().Done(popup => Bg.C.popups.ShowPopup(popup, true, true));

    /// <summary>Shows the end of a won game that has counted for a challenge.</summary>
    private static void End(int met, bool isNext = false, QuillmarGoodsList? prize = null)
    {
        Open(met, collected: 0);
        var challenge = Count(isNext);
        challenge.goods = prize ?? challenge.goods;
        Endings.End("R");
    }

    /// <summary>Lets the game count for the last challenge that was met, or for the next one.</summary>
    public static ChallengeModel Count(bool isNext)
    {
        var challenge = isNext ? Next : Mission.challenges.FindLast(IsMet)!;
        (Bg.C.missions.gameMissionId, Bg.C.missions.gameChallengeId) = (Mission.id, challenge.id);
        return challenge;
    }
}
