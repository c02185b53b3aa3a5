/*
 * Collects the result of a game from the game, table and player models and reports it as the
 * EndGame event, which the constructor registers for Firebase and MixPanel. The values are read
 * during the call, so the models must still hold the finished game.
 */
namespace Kestrune.Client.Tracking;

public sealed partial class BgTrackedEventInfo
{
    /// <summary>Reports how a game went, once its result is in the models.</summary>
    public void TrackEndGame()
    {
        var (game, table) = (Bg.M.game, Bg.M.gameCollection);
        // Also picks the source of winType below: the game's winType after a win, its looseType
        // after a loss.
        var won = game.winner == game.playerColor;
        var facts = new Dictionary<string, object?>
        {
            ["double"] = game.doubleValue,
            ["winOrLose"] = won ? "Win" : "Lose",
            ["winType"] = won ? game.winType : game.looseType,
            ["tableAmount"] = game.gameBet,
            ["xpWon"] = game.gameXP,
            ["coinsWon"] = game.gameBalance,
            ["newBalance"] = Bg.M.player.balance,
            ["boostsWon"] = game.boostBagsAmount,
            ["boostsColor"] = game.boostBagId,
            ["packsWonAmount"] = game.obtainedPacks?.Count ?? 0,
            ["tableId"] = table.tableId,
            ["tableAssetId"] = table.currentBoardId,
            ["tapMethod"] = Bg.M.tapMethod.isSingleTap ? "Single" : "Double",
            ["participateInLava"] = Bg.C.lavaQuest.GameParticipatedInLavaQuest(),
        };
        // One entry for each pack, J for a joker and R for others, then its rarity: "J5,R3".
        // Without a pack list the key is left out, while packsWonAmount is still sent as 0.
        if (game.obtainedPacks is { } packs)
            facts["packsWonRarity"] = string.Join(
                ',',
                packs.Select(pack => $"{(pack.isJoker ? 'J' : 'R')}{pack.maxRarity}")
            );
        if (Bg.C.raceEvolution.awardData is { } race)
            facts["raceItemsWon"] = race.awardedGameItemsAmount;
        Bg.ReportEvent(BgTrackedEvent.EndGame, "", facts);
    }
}
